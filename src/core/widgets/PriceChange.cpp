#include "core/widgets/PriceChange.h"

#include "engine/scene/GameObject.h"
#include "engine/text/Numbers.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(PriceChange, Component, change, sign, number, upColor, downColor, noneColor)

namespace {

std::string Without(std::string text, std::string_view characters) {
    std::erase_if(text, [&](char c) { return characters.find(c) != std::string_view::npos; });
    return text;
}

}  // namespace

void PriceChange::OnEnable() {
    if (number && number->text().empty()) Show(change);
}

double PriceChange::ValueOf(const std::string& percentage) {
    return ParseNumber(Without(percentage, "%+")).value_or(0);
}

void PriceChange::Show(const std::string& percentage) {
    change = percentage;
    if (percentage.empty()) return ShowWithoutSign();
    const bool hasFallen = ValueOf(percentage) < 0;
    ShowIn(hasFallen ? downColor : upColor, Without(percentage, "+-"));
    if (!sign) return;
    sign->SetIcon(hasFallen ? "down" : "up");
    sign->object().SetActive(true);
}

void PriceChange::ShowWithoutSign(const std::string& text) {
    ShowIn(noneColor, text);
    if (sign) sign->object().SetActive(false);
}

void PriceChange::ShowIn(Color color, const std::string& text) {
    if (sign) sign->SetColor(color);
    if (!number) return;
    number->SetColor(color);
    number->SetText(text);
}

}  // namespace harvale
