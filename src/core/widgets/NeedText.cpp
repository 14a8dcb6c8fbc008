#include "core/widgets/NeedText.h"

#include <fmt/format.h>

#include "core/HV_Core.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(NeedText, Component, need, have, needColor, shortColor)

void NeedText::OnEnable() {
    if (need > 0) Show(need, have);
}

bool NeedText::Show(float amountNeeded, float amountOwned) {
    need = amountNeeded;
    have = amountOwned;
    const bool isEnough = have >= need;
    const Ref<Text> text = GetComponent<Text>();
    if (!text) return isEnough;
    text->SetText(fmt::format("<b><color={}>{}{}</color></b>/{}", isEnough ? needColor : shortColor,
                              isEnough ? "" : "! ", HV_Core::ConvertToDecimals(need, false),
                              HV_Core::ConvertToDecimals(have, false)));
    return isEnough;
}

}  // namespace harvale
