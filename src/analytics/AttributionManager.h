#pragma once
/// Tells the install-attribution service who plays, signs up and feeds animals, so that it knows which advertisement
/// has brought a player.

#include <string>

#include "engine/json/JsonValue.h"

namespace harvale {

struct AttributionManager {
    /// Call once, when the game starts.
    static void Start();
    /// `emailId` is "" when unknown.
    static void AddUserId(const std::string& userId, const std::string& emailId);
    /// Sends numbers as text: the service takes nothing else.
    static void Signup(const JsonValue::Object& evParams);
    static void FeedingAnimals(const JsonValue::Object& evParams);
};

}  // namespace harvale
