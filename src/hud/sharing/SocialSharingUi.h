#pragma once
/// Shows what the player has achieved, with a picture and a button that shares it.

#include "core/Panel.h"
#include "engine/scene/Singletons.h"
#include "hud/sharing/SharingText.h"

namespace harvale {

struct SharedMoment {
    const SharingText& text;
    std::vector<std::string> figures;
    std::string assetId;  ///< the asset that it is about; "" for none
};

/// Shows the moment. Drops it and returns false if the player is in the lobby or on another farm, or if a question
/// about two-factor sign-in is open.
bool ShowSharingScreen(const SharedMoment& moment);

class SocialSharingUi : public SingletonMono<SocialSharingUi, Panel> {
    HARVALE_COMPONENT(SocialSharingUi)
public:
    /// Shows the moment in place of an earlier one.
    void ShowSharingUi(const SharedMoment& moment);

protected:
    void OnStart() override;
    RegisteredPanel Registration() override;

private:
    void ShowPicture(const std::string& address, const std::string& assetId);
    void ShareMsg();

    Needed<Text> headerTxt, messageTxt;
    Needed<Image> image;
    Needed<Button> shareBtn;
    std::string sharingMessage;
};

}  // namespace harvale
