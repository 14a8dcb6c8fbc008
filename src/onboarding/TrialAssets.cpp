#include "onboarding/TrialAssets.h"

#include <fmt/format.h>

#include "engine/text/Text.h"
#include "server/records/LaunchData.h"
#include "session/AllAssetsData.h"

namespace harvale {
namespace {

std::string NameOf(const Trial_assets_data& asset) {
    const Shared<AssetDetails> details = AllAssetsData::instance()->GetAssetDetails(asset.id);
    return details ? details->name : "";
}

std::string Replaced(std::string text, std::string_view part, std::string_view by) {
    for (size_t at = text.find(part); at != std::string::npos; at = text.find(part, at + by.size()))
        text.replace(at, part.size(), by);
    return text;
}

}  // namespace

std::vector<Trial_assets_data> TrialAssets::First(size_t count) {
    std::vector<Trial_assets_data> assets = AllAssetsData::instance()->launchData->settings.trial_assets_config.assets;
    assets.resize(std::min(assets.size(), count));
    return assets;
}

int TrialAssets::Days() {
    return AllAssetsData::instance()->launchData->settings.trial_assets_config.expiry;
}

std::string TrialAssets::Header(const Trial_assets_data& asset) {
    return fmt::format("You Have UNLOCKED A {}!", Replaced(Replaced(NameOf(asset), "1x1", ""), "(T)", ""));
}

std::string TrialAssets::CardText(const Trial_assets_data& asset) {
    return fmt::format("{} x {}", asset.balance, Replaced(Replaced(NameOf(asset), "1x1", ""), "(T)", " (T)"));
}

std::string TrialAssets::ListText(const Trial_assets_data& asset) {
    return ToUpper(fmt::format("{} X {}", asset.balance, Replaced(NameOf(asset), "1x1", "")));
}

}  // namespace harvale
