#pragma once
/// The button that spreads the game's window over the whole screen. Phones have none.

#include "engine/scene/Singletons.h"

namespace harvale {

class FullScreen : public SingletonMono<FullScreen> {
    HARVALE_COMPONENT(FullScreen)
public:
    void fullScreen();

protected:
    void OnStart() override;
};

}  // namespace harvale
