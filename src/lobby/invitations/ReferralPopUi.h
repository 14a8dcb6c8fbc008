#pragma once
/// The card at the edge of the player's farm: a free asset, a lower price for new players, an event, or the invitation
/// to bring friends. It slides in whenever nothing covers the farm, until the player closes it.

#include "engine/scene/Singletons.h"
#include "engine/ui/Button.h"

namespace harvale {

class ReferralPopUi : public SingletonMono<ReferralPopUi> {
    HARVALE_COMPONENT(ReferralPopUi)
public:
    bool isClosed = false;  ///< for the rest of this visit to the farm

    void Close() { isClosed = true; }

protected:
    void OnStart() override;
    void OnEnable() override;
    void OnFrame() override;

private:
    Ref<GameObject> ChooseCard() const;
    void BindButtons();
    void ShowEvent();
    void OnReferralBtnClick();
    void FreeTrialOnAssetClicked();
    void PlaceAt(float part);

    Needed<GameObject> holder;
    Needed<GameObject> referralPopupHolder, specialEventPopupHolder, trailAssetPopupHolder, newUserDiscountHolder;
    Needed<Button> closeBtn, referralBtn, eventViewBtn, trailAssetBtn, newUserDiscountViewBtn;
    Needed<Text> specialEventName;
    Needed<Image> eventImage;
    float slidingSpeed = 4;  // slides each second
    float wayIn = 480;       // distance that it slides, from outside the screen
    float shownPart = 0;
};

}  // namespace harvale
