#pragma once
/// Explains biomes after a tap on the farm's biome. A button opens the page on which they are mined.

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
