#pragma once
/// Sets a flag for as long as a function or coroutine runs, however it ends:
///
///     const ScopedFlag busy(isHarvesting);

namespace harvale {

class [[nodiscard]] ScopedFlag {
public:
    explicit ScopedFlag(bool& flag) : flag(flag) { flag = true; }
    ScopedFlag(const ScopedFlag&) = delete;
    ~ScopedFlag() { flag = false; }

private:
    bool& flag;
};

}  // namespace harvale
