#pragma once
/// Reports which advertisement brought a player. This default sends nothing.

#include <string>
#include <vector>

#include "engine/net/HttpMessage.h"

namespace harvale {

class InstallAttribution {
public:
    virtual ~InstallAttribution() = default;
    virtual void Start(const std::string& developerKey, const std::string& appId) {}
    virtual void SetUser(const std::string& userId, const std::vector<std::string>& emails) {}
    virtual void SendEvent(const std::string& name, const TextPairs& parameters) {}
};

}  // namespace harvale
