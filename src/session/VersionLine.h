#pragma once
/// The line with the game's version. It lies over the loading page, and beneath everything else of a scene's interface.

#include "engine/scene/Component.h"

namespace harvale {

class VersionLine : public Component {
    HARVALE_COMPONENT(VersionLine)
protected:
    void OnFrame() override;

private:
    Ref<GameObject> loadingPage;
    int orderOverPage = 801, orderBelowScene = -1;
};

}  // namespace harvale
