#pragma once
/// What the services of this folder need of the server's launch data. The server's client fills it when they arrive;
/// until then everything here is empty.

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/ProcessValue.h"
#include "engine/json/Fields.h"

namespace harvale {

struct LaunchFacts {
    std::string serverTime;                   ///< when the data were sent, "yyyy-MM-dd HH:mm:ss"
    OrderedMap<std::string> pages;            ///< addresses of web pages by topic: "exchange", "wallet"...
    std::vector<std::string> tutorialVideos;  ///< their addresses; each place has its meaning

    /// "" for a topic without a page.
    std::string Page(std::string_view topic) const {
        for (const auto& [name, address] : pages) {
            if (name == topic) return address;
        }
        return {};
    }
};

inline ProcessValue<LaunchFacts> launchFacts;

}  // namespace harvale
