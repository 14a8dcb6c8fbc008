#include "superhero/panel/BreedFeedStatusItem.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(BreedFeedStatusItem, Component, dateTxt, feedStatusTxt, fedColor, notFedColor)

void BreedFeedStatusItem::Init(const std::string& date, bool isFed) {
    dateTxt->SetText(date);
    feedStatusTxt->SetText(isFed ? "FED" : "NOT FED");
    feedStatusTxt->SetColor(isFed ? fedColor : notFedColor);
}

}  // namespace harvale
