#include "localserver/web/Streams.h"

#include <algorithm>

namespace localserver {

void Streams::Open(std::shared_ptr<Stream> stream, Kind kind, int64_t player) {
    const std::lock_guard lock(mutex_);
    entries_.push_back({std::move(stream), kind, player});
    changed_.notify_all();
}

void Streams::Close(const std::shared_ptr<Stream>& stream) {
    const std::lock_guard lock(mutex_);
    std::erase_if(entries_, [&](const Entry& entry) { return entry.stream == stream; });
}

void Streams::SendPrices(const std::string& text) {
    const std::lock_guard lock(mutex_);
    for (const Entry& entry : entries_) {
        if (entry.kind == Kind::Prices) entry.stream->Send(text);
    }
}

void Streams::SendBalance(int64_t player, const std::string& text) {
    const std::lock_guard lock(mutex_);
    for (const Entry& entry : entries_) {
        if (entry.kind == Kind::Balances && entry.player == player) entry.stream->Send(text);
    }
}

bool Streams::WaitForOpen(int count, std::chrono::milliseconds longest) {
    std::unique_lock lock(mutex_);
    return changed_.wait_for(lock, longest, [&] { return int(entries_.size()) >= count; });
}

void Streams::BreakAll() {
    const std::lock_guard lock(mutex_);
    for (const Entry& entry : entries_) entry.stream->Break();
    entries_.clear();
}

Repeater::Repeater(std::chrono::milliseconds interval, std::function<void()> call)
    : thread_([this, interval, call = std::move(call)] {
          std::unique_lock lock(mutex_);
          while (!stopped_.wait_for(lock, interval, [this] { return isStopping_; })) call();
      }) {}

Repeater::~Repeater() {
    {
        const std::lock_guard lock(mutex_);
        isStopping_ = true;
    }
    stopped_.notify_all();
    thread_.join();
}

}  // namespace localserver
