#pragma once
/// The server's time, web pages and tutorial videos, from its launch data. All are empty until these data arrive.

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/ProcessValue.h"
#include "engine/json/Fields.h"

namespace harvale {

struct LaunchFacts {
    std::string serverTime;                   ///< when the data were sent, "yyyy-MM-dd HH:mm:ss"
    OrderedMap<std::string> pages;            ///< addresses of web pages by topic: "exchange", "wallet"...
    std::vector<std::string> tutorialVideos;  ///< addresses by position, see `PopupPanel::LearnAction`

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
