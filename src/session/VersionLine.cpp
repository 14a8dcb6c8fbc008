#include "session/VersionLine.h"

#include "engine/scene/GameObject.h"
#include "engine/ui/Canvas.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(VersionLine, Component, loadingPage, orderOverPage, orderBelowScene)

void VersionLine::OnFrame() {
    GetComponent<Canvas>()->order = loadingPage->IsActive() ? orderOverPage : orderBelowScene;
}

}  // namespace harvale
