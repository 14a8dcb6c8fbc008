#pragma once
/// The sign by the lake asks whether to go fishing.

#include "core/Panel.h"
#include "engine/scene/Singletons.h"

namespace harvale {

class FishingSignPanel : public SingletonDestroy<FishingSignPanel, Panel> {
    HARVALE_COMPONENT(FishingSignPanel)
public:
    void OpenPanel() { Open(); }
    void ClosePanel() { Close(); }
    /// To the lake, unless the server has closed it.
    void FishingGame();
    void OpenFishingBlogPage();

protected:
    void OnStart() override;

private:
    Ref<Button> learnMoreBtn, yesBtn, noBtn;
    bool fishingEnabled = false;
};

}  // namespace harvale
