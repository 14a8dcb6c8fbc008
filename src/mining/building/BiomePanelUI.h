#pragma once
/// Tells about biomes when the one on the farm is tapped, and leads to where they are mined.

#include "core/Panel.h"
#include "engine/scene/Singletons.h"

namespace harvale {

class BiomePanelUI : public SingletonMono<BiomePanelUI, Panel> {
    HARVALE_COMPONENT(BiomePanelUI)
protected:
    void OnStart() override;

private:
    void KnowMore();
    void MineBiomes();

    Needed<Image> biomeImage;
    Needed<Button> knowMoreBtn, mineBtn;
};

}  // namespace harvale
