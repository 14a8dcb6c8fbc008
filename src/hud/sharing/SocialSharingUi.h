#pragma once
/// Shows what the player has achieved, with a picture, and shares it when they like.

#include "core/Panel.h"
#include "engine/scene/Singletons.h"
#include "hud/sharing/SharingText.h"

namespace harvale {

struct SharedMoment {
    const SharingText& text;
    std::vector<std::string> figures;
    std::string assetId;  ///< when it is about one
};

/// False when this is no time for it: the player is in the lobby or on another farm, or a more important question is
/// open. It is then lost.
bool ShowSharingScreen(const SharedMoment& moment);

class SocialSharingUi : public SingletonMono<SocialSharingUi, Panel> {
    HARVALE_COMPONENT(SocialSharingUi)
public:
    /// Takes the place of what it shows already.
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
