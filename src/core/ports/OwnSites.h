#pragma once
/// The game's own web sites, and how a player is known there. The session fills it when the program starts.

#include <functional>
#include <optional>
#include <string>

#include "engine/base/ProcessValue.h"

namespace harvale {

struct OwnSites {
    std::function<std::string()> mainDomain = [] { return std::string(); };    ///< the origin in use
    std::function<std::string()> sessionToken = [] { return std::string(); };  ///< "" when nobody is signed in
    /// The session for pages outside the game, enciphered for the web site. None when that cannot be done: the page
    /// then opens for a guest.
    std::function<std::optional<std::string>()> profile = [] { return std::optional<std::string>(); };

    std::string publicSite;      ///< the game's site for everybody, without "/" at the end
    std::string fishingArticle;  ///< about the fishing game
    std::string tutorialVideo;   ///< the page that plays it
};

inline ProcessValue<OwnSites> ownSites;

}  // namespace harvale
