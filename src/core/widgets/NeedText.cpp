#include "core/widgets/NeedText.h"

#include <fmt/format.h>

#include "core/HV_Core.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(NeedText, Component, need, have, needColor, shortColor)

void NeedText::OnEnable() {
    if (Decimal().IsBelow(need)) Show(need, have);
}

bool NeedText::Show(Decimal amountNeeded, Decimal amountOwned) {
    need = amountNeeded;
    have = amountOwned;
    const bool isEnough = !have.IsBelow(need);
    const Ref<Text> text = GetComponent<Text>();
    if (!text) return isEnough;
    text->SetText(fmt::format("<b><color={}>{}{}</color></b>/{}", isEnough ? needColor : shortColor,
                              isEnough ? "" : "! ", HV_Core::ConvertToDecimals(float(need.ToDouble()), false),
                              HV_Core::ConvertToDecimals(float(have.ToDouble()), false)));
    return isEnough;
}

}  // namespace harvale
