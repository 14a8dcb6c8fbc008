#pragma once
/// The stands for biome mining, social networks, chat and events.

#include "engine/scene/Singletons.h"
#include "production/scenery/Stand.h"

namespace harvale {

/// Opens the panel about biomes, which leads to their mining. Hidden while biome mining is switched off.
class BiomeHome : public Stand {
    HARVALE_COMPONENT(BiomeHome)
protected:
    bool IsTappable() const override;
    void Open() override;
    void OnStart() override;

private:
    Needed<GameObject> holder;
};

/// Opens the list of the game's pages on social networks.
class SocialStand : public SingletonShown<SocialStand, Stand> {
    HARVALE_COMPONENT(SocialStand)
public:
    void OpenSocialPanel();

protected:
    bool IsTappable() const override;
    void Open() override { OpenSocialPanel(); }
};

/// Opens the page where players chat, which is a setting (see Deployment.h).
class ChatGroupStand : public Stand {
    HARVALE_COMPONENT(ChatGroupStand)
protected:
    bool IsTappable() const override;
    void Open() override;
};

/// Opens the page of the present event, while there is one.
class XmasTreeStand : public Stand {
    HARVALE_COMPONENT(XmasTreeStand)
protected:
    bool IsTappable() const override;
    void Open() override;
};

}  // namespace harvale
