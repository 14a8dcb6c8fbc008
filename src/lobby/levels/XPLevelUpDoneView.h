#pragma once
/// Congratulates the player on a new level, which he can share.

#include "core/Panel.h"
#include "engine/scene/Singletons.h"
#include "server/records/Experience.h"

namespace harvale {

class XPLevelUpDoneView : public SingletonMono<XPLevelUpDoneView, Panel> {
    HARVALE_COMPONENT(XPLevelUpDoneView)
public:
    void Show(const XPStats& currentLevel);

protected:
    void OnStart() override;

private:
    void Share();

    Needed<Button> shareButton;
    Needed<Text> levelNameText, descriptionText;
    Needed<Image> badgeImage, tempImage;  // the second one holds the picture to share
    std::string league;
};

}  // namespace harvale
