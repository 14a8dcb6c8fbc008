#include "localserver/web/Faults.h"

#include <algorithm>
#include <thread>

namespace localserver {
namespace {

bool FitsWildcards(std::string_view pattern, std::string_view text) {
    while (!pattern.empty() && pattern.front() != '*') {
        if (text.empty() || text.front() != pattern.front()) return false;
        pattern.remove_prefix(1);
        text.remove_prefix(1);
    }
    if (pattern.empty()) return text.empty();
    for (size_t skipped = 0; skipped <= text.size(); ++skipped) {
        if (FitsWildcards(pattern.substr(1), text.substr(skipped))) return true;
    }
    return false;
}

}  // namespace

bool Matches(std::string_view pattern, const HttpRequest& request) {
    const size_t blank = pattern.find(' ');
    if (blank != std::string_view::npos) {
        if (pattern.substr(0, blank) != request.verb) return false;
        pattern.remove_prefix(blank + 1);
    }
    const bool asksForQuery = pattern.find('?') != std::string_view::npos;
    return FitsWildcards(pattern, asksForQuery ? request.PathAndQuery() : request.path);
}

void Faults::Add(Fault fault) {
    const std::lock_guard lock(mutex_);
    faults_.push_back(std::move(fault));
}

void Faults::Clear() {
    const std::lock_guard lock(mutex_);
    faults_.clear();
    for (Held& held : held_) held.isFree = true;
    changed_.notify_all();
}

void Faults::Release(const std::string& pattern) {
    const std::lock_guard lock(mutex_);
    std::erase_if(faults_,
                  [&](const Fault& fault) { return fault.kind == Fault::Kind::Hold && fault.path == pattern; });
    for (Held& held : held_) held.isFree |= Matches(pattern, *held.request);
    changed_.notify_all();
}

bool Faults::WaitForHeld(const std::string& pattern, int count, std::chrono::milliseconds longest) {
    std::unique_lock lock(mutex_);
    return changed_.wait_for(lock, longest, [&] {
        return std::count_if(held_.begin(), held_.end(), [&](const Held& held) {
                   return held.isAnswered && !held.isFree && Matches(pattern, *held.request);
               }) >= count;
    });
}

int Faults::RepliesHeldBack() {
    const std::lock_guard lock(mutex_);
    return delayed_ +
           int(std::ranges::count_if(held_, [](const Held& held) { return held.isAnswered && !held.isFree; }));
}

bool Faults::Concern(const HttpRequest& request) {
    const std::lock_guard lock(mutex_);
    return std::any_of(faults_.begin(), faults_.end(),
                       [&](const Fault& fault) { return Matches(fault.path, request); });
}

std::optional<Fault> Faults::Take(const HttpRequest& request) {
    const std::lock_guard lock(mutex_);
    const auto found = std::find_if(faults_.begin(), faults_.end(), [&](Fault& fault) {
        return Matches(fault.path, request) && ++fault.passed % fault.rarity == 0;
    });
    if (found == faults_.end()) return std::nullopt;
    Fault fault = *found;
    if (fault.times > 0 && --found->times == 0) faults_.erase(found);
    if (fault.kind == Fault::Kind::Hold) held_.push_back({&request});
    return fault;
}

HttpReply Faults::Spoil(const Fault& fault, const HttpRequest& request, HttpReply reply) {
    switch (fault.kind) {
        case Fault::Kind::Hold:
            WaitForRelease(request);
            return reply;
        case Fault::Kind::Delay:
            ++delayed_;
            std::this_thread::sleep_for(std::chrono::milliseconds(fault.milliseconds));
            --delayed_;
            return reply;
        case Fault::Kind::DropReply:
            return {.isCutOff = true};
        case Fault::Kind::Html:
            return {200, "<html><body><h1>Welcome to the hotel network</h1></body></html>", "text/html"};
        case Fault::Kind::BrokenJson:
            reply.body.resize(reply.body.size() / 2);
            return reply;
        default:
            reply.body.clear();
            return reply;
    }
}

void Faults::WaitForRelease(const HttpRequest& request) {
    std::unique_lock lock(mutex_);
    const auto held =
        std::find_if(held_.begin(), held_.end(), [&](const Held& entry) { return entry.request == &request; });
    held->isAnswered = true;
    changed_.notify_all();
    changed_.wait(lock, [&] { return held->isFree; });
    held_.erase(held);
}

}  // namespace localserver
