#include "mining/mysterybox/MysteryboxExtractPrefab.h"

#include "core/ImageLoadHelper.h"
#include "session/AllAssetsData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(MysteryboxExtractPrefab, Component, extractImage, extractAmountCount, onclick, extractId)

void MysteryboxExtractPrefab::OnCreate() {
    onclick->onChanged.Add([this](bool isOn) {
        if (isOn) chosen(extractId);
    });
}

void MysteryboxExtractPrefab::AssignExtractData(const std::string& assetId, int price,
                                                std::function<void(const std::string&)> feedBack) {
    extractId = assetId;
    chosen = std::move(feedBack);
    ImageLoadHelper::LoadImage(AllAssetsData::instance()->GetAssetDetails(assetId)->image, extractImage, 0, true);
    extractImage->SetGrey(price <= 0);
    extractAmountCount->SetText(std::to_string(price));
}

}  // namespace harvale
