#include "mining/mysterybox/MysteryBoxItem.h"

#include <fmt/format.h>

#include <array>

#include "core/ImageLoadHelper.h"
#include "mining/mysterybox/MysteryboxPanel.h"
#include "session/AssetIds.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(MysteryBoxItem, Component, id, openNowBtn, levelText, limitCountText,
                         openrequireassetCountText, lockBtn, chestBoxImage)

std::string MysteryBoxItem::ChestOf(int level) {
    constexpr std::array chests{"mysteryBoxSmall", "mysteryBox", "mysteryBoxLarge"};
    return chests[size_t(std::clamp(level, 1, int(chests.size())) - 1)];
}

void MysteryBoxItem::OnStart() {
    openNowBtn->onChosen.Add([this] { MysteryboxPanel::instance()->OpenSelectExtractPanel(id); });
}

void MysteryBoxItem::AssignData(const MysBoxData& box) {
    id = box.id;
    levelText->SetText(fmt::format("Level {} Box", box.level));
    limitCountText->SetText(fmt::format("{} LEFT", box.total_limit));
    openNowBtn->SetInteractable(box.total_limit > 0);
    lockBtn->SetActive(box.total_limit <= 0);
    ImageLoadHelper::LoadImage("model:" + ChestOf(box.level), chestBoxImage, 0, true);
    const int* price = FindIn(box.extracts, AssetIds::HVX);
    openrequireassetCountText->SetText(price ? fmt::format("{} HVX", *price) : "");
}

}  // namespace harvale
