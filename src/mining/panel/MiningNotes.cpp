#include "mining/panel/MiningNotes.h"

#include <fmt/format.h>

#include "core/Panel.h"
#include "mining/panel/AssetMineCard.h"
#include "server/records/LaunchData.h"
#include "session/AllAssetsData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(MiningNotes, Component, info_titleTxt, info_messageTxt)

namespace {

std::string Pages(std::string Web_view_urls::*page) {
    const Shared<LaunchData> launchData = AllAssetsData::instance()->launchData;
    return launchData ? launchData->settings.web_View_Urls.*page : "";
}

/// The popup's text: what is made, what is used up for it, when the player gets it, and where to read more.
std::string Points(std::string_view made, std::string_view usedUp, std::string_view gets, const std::string& page) {
    return fmt::format(
        "These are some important points to know before you start creating {}.\n"
        "• <indent=1em>{} will be burnt to start the mining process.</indent>\n"
        "• <indent=1em>{}</indent>\n"
        "• <indent=1em>Mining can't be paused or stopped once started.</indent>\n"
        "• <indent=1em>To know more visit the <link=\"{}\"><color=orange>blog</color></link>.</indent>",
        made, usedUp, gets, page);
}

}  // namespace

void MiningNotes::Open(const std::string& title, const std::string& message) {
    info_titleTxt->SetText(title);
    info_messageTxt->SetText(message);
    GetComponent<Panel>()->Open();
}

void MiningNotes::Close() {
    GetComponent<Panel>()->Close();
}

void MiningNotes::ExplainHvx() {
    Open("Create HVX",
         Points("HVX", "Extracts", "The HVX will be credited to your barn once mining  time is  complete.",
                Pages(&Web_view_urls::difficultyBlog)));
}

void MiningNotes::ExplainAsset(const AssetMineCard& card) {
    const std::string_view cost = "ENERGY and HVX";
    const std::string_view afterTime = "The asset will be credit to barn once all the time is complete.";
    if (card.isSh)
        return Open("Create Superheroes",
                    Points("superheroes", cost, afterTime, Pages(&Web_view_urls::superheroMiningBlog)));
    if (card.isProAsset)
        return Open("Create PRO Assets",
                    Points("pro assets", cost, "The asset will be credit to barn once all the time is  complete.",
                           Pages(&Web_view_urls::proassetMiningBlog)));
    if (card.isBiome)
        return Open("Create Biomes", Points("biomes", cost, afterTime, Pages(&Web_view_urls::aboutBiome)));
    Open("Create Assets",
         Points("assets", cost, "The asset will be credit to barn once all the mini-games are complete.",
                Pages(&Web_view_urls::assetMiningBlog)));
}

}  // namespace harvale
