#pragma once
/// Tells the install-attribution service who plays and what they do first, so that it knows which advertisement has
/// brought a player.

#include <string>

#include "engine/json/JsonValue.h"

namespace harvale {

struct AttributionManager {
    /// Once, when the game starts.
    static void Start();
    /// The e-mail may be unknown ("").
    static void AddUserId(const std::string& userId, const std::string& emailId);
    /// The service takes texts only: numbers are written out.
    static void Signup(const JsonValue::Object& evParams);
    static void FeedingAnimals(const JsonValue::Object& evParams);
};

}  // namespace harvale
