#pragma once
/// The game's own web sites, and what identifies the player there. Filled in when the program starts.

#include <functional>
#include <optional>
#include <string>

#include "engine/base/ProcessValue.h"

namespace harvale {

struct OwnSites {
    std::function<std::string()> mainDomain = [] { return std::string(); };    ///< address of the server in use
    std::function<std::string()> sessionToken = [] { return std::string(); };  ///< "" when nobody is signed in
    /// The player's session, encrypted for the web site, for pages that open outside the game. None if it can't be
    /// encrypted: the page then treats the player as a guest.
    std::function<std::optional<std::string>()> profile = [] { return std::optional<std::string>(); };

    std::string publicSite;      ///< the game's public site, without "/" at the end
    std::string fishingArticle;  ///< page about the fishing game
    std::string tutorialVideo;   ///< page that plays the video
};

inline ProcessValue<OwnSites> ownSites;

}  // namespace harvale
