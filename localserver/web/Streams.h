#pragma once
/// The open price and balance streams.

#include <condition_variable>
#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

#include "localserver/web/HttpServer.h"

namespace localserver {

class Streams {
public:
    enum class Kind { Prices, Balances };

    void Open(std::shared_ptr<Stream> stream, Kind kind, int64_t player);
    void Close(const std::shared_ptr<Stream>& stream);

    /// Sends a text to all price streams, or a balance to the balance streams of one player.
    void SendPrices(const std::string& text);
    void SendBalance(int64_t player, const std::string& text);
    bool WaitForOpen(int count, std::chrono::milliseconds longest);
    void BreakAll();

private:
    struct Entry {
        std::shared_ptr<Stream> stream;
        Kind kind;
        int64_t player;
    };

    std::mutex mutex_;
    std::condition_variable changed_;
    std::vector<Entry> entries_;
};

/// Calls a function again and again on a thread of its own, until this object is destroyed.
class Repeater {
public:
    Repeater(std::chrono::milliseconds interval, std::function<void()> call);
    ~Repeater();
    Repeater(const Repeater&) = delete;
    Repeater& operator=(const Repeater&) = delete;

private:
    std::mutex mutex_;
    std::condition_variable stopped_;
    bool isStopping_ = false;
    std::thread thread_;
};

}  // namespace localserver
