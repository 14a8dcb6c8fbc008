#include "hud/sharing/SharingText.h"

#include <fmt/format.h>

#include "core/ports/OwnSites.h"
#include "engine/base/Random.h"
#include "engine/text/Text.h"
#include "server/Deployment.h"

namespace harvale {

const SharingText SocialSharingConst::CROP_HARVEST_EVENT{
    .header = "Great Going!",
    .message = "You completed {0} crop harvest",
    .sharingMessage =
        "WooHoo! I completed over {0} crop harvests on #Harvale! \nJoin me and get farming on the "
        "#metaverse {site} \n#crypto #game $HVX",
    .picture = "app/social_sharing/crop_harvest_{n}.png"};

const SharingText SocialSharingConst::FRUIT_HARVEST_EVENT{
    .header = "Great Going!",
    .message = "You completed {0} fruit harvest",
    .sharingMessage =
        "WooHoo! I completed over {0} fruit harvests on #Harvale! \nJoin me and get farming on the "
        "#metaverse {site} \n#crypto #game $HVX",
    .picture = "app/social_sharing/crop_harvest_{n}.png"};

const SharingText SocialSharingConst::GRINDINGS_EVENT{
    .header = "Great Going!",
    .message = "You completed {0} crop grindings",
    .sharingMessage =
        "WooHoo! I completed over {0} grindings on #Harvale! \nJoin me and get farming on the "
        "#metaverse {site} \n#crypto #game $HVX",
    .picture = "app/social_sharing/grind_{n}.png"};

const SharingText SocialSharingConst::ANIMALS_FED_EVENT{
    .header = "Great Going!",
    .message = "You've fed animals over {0} times!",
    .sharingMessage =
        "WooHoo! I fed over {0} animals on #Harvale! \nJoin me and check out my farm on the #metaverse "
        "{site} \n#crypto #game $HVX",
    .picture = "app/social_sharing/feeding_{n}.png"};

const SharingText SocialSharingConst::ANIMALS_FED_CONSECUTIVE_EVENT{
    .header = "Great Going!",
    .message = "You've not missed animal feeding in the last {0} days!",
    .sharingMessage =
        "Never missed a day of feeding my animals on #Harvale! \nJoin me and check out my farm on the "
        "#metaverse {site} \n#crypto #game $HVX",
    .picture = "app/social_sharing/feeding_{n}.png"};

const SharingText SocialSharingConst::HVX_MINING_EVENT{
    .header = "WooHoo",
    .message = "You mined over {0} HVX from your extracts",
    .sharingMessage =
        "WooHoo! \nI just mined over {0} $HVX on #Harvale! \nJoin me and get farming on the #metaverse "
        "{site} \n#crypto #game",
    .picture = "app/social_sharing/hvx_mining_{n}.png",
    .pictures = 2};

const SharingText SocialSharingConst::JOBS_HIRED_EVENT{
    .header = "Kudos!",
    .message = "You just hired over {0} co-players to play mini-games for you.",
    .sharingMessage =
        "#Proud! \nI hired over {0} co-players to mine assets on my #Harvale farm! \nBecome a farming "
        "tycoon like me and provide jobs to other farmers. \n$HVX #FarmJobs",
    .picture = "app/social_sharing/earnings_{n}.png"};

const SharingText SocialSharingConst::JOBS_COMPLETED_EVENT{
    .header = "WooHoo!",
    .message = "You just completed {0} jobs in HV!",
    .sharingMessage =
        "WooHoo!! \nI have earned {1} HVX working as a farmer in the #Harvale farm, with zero initial "
        "investment! \nJoin me and earn from the jobs that farmers post every day.\n$HVX #FarmJobs",
    .picture = "app/social_sharing/earnings_{n}.png"};

const SharingText SocialSharingConst::WEED_HARVEST_EVENT{
    .header = "CONGRATULATIONS!",
    .message = "You have won {0} {1}!",
    .sharingMessage =
        "Woohoo! I just found {0} {1} while clearing weeds on my farm. Join me and get farming on the "
        "#metaverse \n{site} \n#crypto #game $HVX",
    .picture = "app/clear_weeds/{asset}.png"};

const SharingText SocialSharingConst::PORTFOLIO_EVENT{
    .header = "Congratulations!",
    .message = "Your portfolio has grown by {0}%",
    .sharingMessage =
        "WooHoo!! \nMy #portfolio on #Harvale is up by {0}%! \nJoin me on and thousands of other players "
        "in the #metaverse {site} \n#crypto #game $HVX",
    .picture = "app/social_sharing/earnings_{n}.png",
    .pictures = 2};

const SharingText SocialSharingConst::BOUGHT_ASSET_EVENT{
    .header = "WooHoo",
    .message = "You just bought a {0}",
    .sharingMessage =
        "WooHoo! \nI bought a {0} on #Harvale! \nJoin me and get farming on the #metaverse {site} "
        "\n#crypto #game $HVX",
    .picture = "app/social_sharing/assets/{asset}_{n}.png"};

const SharingText SocialSharingConst::SOLD_ASSET_EVENT{
    .header = "WooHoo",
    .message = "You just earn {0} {1} in your last trade!",
    .sharingMessage =
        "WooHoo! \nI have earn {0} {1} for trading {2} on #Harvale! \nJoin me and get farming on the "
        "#metaverse {site} \n#crypto #game $HVX",
    .picture = "app/social_sharing/assets/{asset}_{n}.png"};

const char* const SocialSharingConst::XP_LEVElUP_SHARING_MESSAGE =
    "WooHoo! \nI just levelled up to  {0}! Join the fun with  me and thousands of  farmers on #Harvale! \n{site}";

std::string FillIn(std::string text, const std::vector<std::string>& figures) {
    text = ReplaceAll(text, "{site}", ownSites->publicSite);
    for (size_t i = 0; i < figures.size(); ++i) text = ReplaceAll(text, fmt::format("{{{}}}", i), figures[i]);
    return text;
}

std::string PictureOf(const SharingText& text, int number, const std::string& assetId) {
    const std::string path = ReplaceAll(ReplaceAll(text.picture, "{asset}", assetId), "{n}", std::to_string(number));
    return Deployment::Current().pictureHost + path;
}

std::string PickPicture(const SharingText& text, const std::string& assetId) {
    return PictureOf(text, Random::Shared().Range(1, text.pictures + 1), assetId);
}

}  // namespace harvale
