#include "economy/profile/StageButton.h"

#include "core/constants/GameConst.h"

namespace harvale {
namespace {

struct Stage {
    std::string_view name;
    const char* label;
    bool isOpen;  ///< the button can be tapped
};

constexpr Stage stages[] = {
    {KycStatusConst::NOT_STARTED, "Start KYC", true},    {KycStatusConst::AWAITING_APPLICANT, "VERIFY", true},
    {KycStatusConst::REVIEW, "Processing", false},       {KycStatusConst::APPROVED, "Complete", false},
    {KycStatusConst::DECLINED, "Contact Support", true},
};

}  // namespace

HARVALE_DEFINE_COMPONENT(StageButton, Component, stageBtn, completeMark)

void StageButton::ChangeBtnSprite(std::string_view stageName) {
    const Stage* stage = std::ranges::find(stages, stageName, &Stage::name);
    if (stage == std::end(stages)) return;
    const bool isComplete = stageName == KycStatusConst::APPROVED;
    completeMark->SetActive(isComplete);
    stageBtn->object().SetActive(!isComplete);
    stageBtn->SetInteractable(stage->isOpen);
    stageBtn->SetCaption(stage->label);
}

}  // namespace harvale
