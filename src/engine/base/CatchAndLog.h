#pragma once
/// Runs a call and logs the exception that it may throw, so that the game goes on.

#include <exception>
#include <string_view>

#include "engine/base/Log.h"

namespace harvale {

/// `who` begins the line in the log, such as a component's type or "A handler".
template <class Call>
void CatchAndLog(std::string_view who, Call&& call) {
    try {
        call();
    } catch (const std::exception& error) {
        Log::Fault("{} failed: {}", who, error.what());
    }
}

}  // namespace harvale
