#pragma once
/// One thing that a folder asks of a feature above it. The feature plugs itself in when the program starts; until then
/// a quiet answer stands:
///
///     struct LobbyPort { Port<bool()> isInLobby{"isInLobby"}; };     // below: core/ports/Lobby.h
///     lobbyPort.isInLobby = [] { return Lobby::IsShown(); };         // above: the feature's connect function
///     if (lobbyPort.isInLobby()) ...                                 // false until then
///
/// A new game in the same process, as tests start them, begins with all ports empty.

#include <functional>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/base/ProcessValue.h"

namespace harvale {

class PortBase : protected ProcessValues {
public:
    PortBase(const PortBase&) = delete;

    /// Names of all ports that no feature has plugged itself into.
    static std::vector<std::string_view> Unanswered();

protected:
    explicit PortBase(std::string_view name) : name(name) { All().push_back(this); }
    ~PortBase() = default;
    virtual bool IsAnswered() const = 0;

private:
    static std::vector<const PortBase*>& All();
    std::string_view name;
};

template <class Signature>
class Port;

template <class Result, class... Args>
class Port<Result(Args...)> final : public PortBase {
public:
    using Function = std::function<Result(Args...)>;

    /// Without a `quiet` function the quiet answer is false, 0, "" or nothing.
    explicit Port(std::string_view name, Function quiet = {}) : PortBase(name), quiet(std::move(quiet)) {
        Resets().push_back([this] { answer = nullptr; });
    }

    Port& operator=(Function function) {
        answer = std::move(function);
        return *this;
    }
    Result operator()(Args... args) const {
        // A copy: the call may plug in something else.
        const Function call = answer ? answer : quiet;
        return call ? call(std::forward<Args>(args)...) : Result();
    }
    /// Some feature answers.
    explicit operator bool() const { return bool(answer); }

private:
    bool IsAnswered() const override { return bool(answer); }

    Function answer, quiet;
};

}  // namespace harvale
