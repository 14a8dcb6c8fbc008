#pragma once
/// What the game says when something is worth sharing: a header and a message for the player, and a text for friends.

#include <string>
#include <vector>

namespace harvale {

/// {0}, {1} and {2} stand for figures and names, {site} for the game's web site.
struct SharingText {
    const char* header;
    const char* message;
    const char* sharingMessage;
    const char* picture;  ///< path on the picture host; {n} is a number from 1 to `pictures`, {asset} an asset's id
    int pictures = 3;
};

struct SocialSharingConst {
    static const SharingText PORTFOLIO_EVENT, CROP_HARVEST_EVENT, WEED_HARVEST_EVENT, FRUIT_HARVEST_EVENT,
        GRINDINGS_EVENT, ANIMALS_FED_EVENT, ANIMALS_FED_CONSECUTIVE_EVENT, HVX_MINING_EVENT, BOUGHT_ASSET_EVENT,
        SOLD_ASSET_EVENT, JOBS_HIRED_EVENT, JOBS_COMPLETED_EVENT;
    static constexpr const char* XP_LEVElUP_SHARING_IMAGE_URL = "app/xp_system/xp_sharing.png";
    static const char* const XP_LEVElUP_SHARING_MESSAGE;
};

/// Replaces {0}, {1} and {2} by the figures, and {site} by the web site.
std::string FillIn(std::string text, const std::vector<std::string>& figures);
/// URL of one of the text's pictures; `number` counts from 1.
std::string PictureOf(const SharingText& text, int number, const std::string& assetId = "");
/// URL of a random one of the text's pictures.
std::string PickPicture(const SharingText& text, const std::string& assetId = "");

}  // namespace harvale
