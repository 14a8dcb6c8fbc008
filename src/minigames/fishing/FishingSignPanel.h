#pragma once
/// The panel of the sign by the lake. It asks whether to go fishing.

#include "core/Panel.h"
#include "engine/scene/Singletons.h"

namespace harvale {

class FishingSignPanel : public SingletonDestroy<FishingSignPanel, Panel> {
    HARVALE_COMPONENT(FishingSignPanel)
public:
    void OpenPanel() { Open(); }
    void ClosePanel() { Close(); }
    /// Loads the lake's scene, or says that the server has switched fishing off.
    void FishingGame();
    void OpenFishingBlogPage();

protected:
    void OnStart() override;

private:
    Ref<Button> learnMoreBtn, yesBtn, noBtn;
    bool fishingEnabled = false;
};

}  // namespace harvale
