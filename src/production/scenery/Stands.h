#pragma once
/// The stands of the farm, each with what it opens.

#include "engine/scene/Singletons.h"
#include "production/scenery/Stand.h"

namespace harvale {

/// Biome mining. Hidden while that is switched off.
class BiomeHome : public Stand {
    HARVALE_COMPONENT(BiomeHome)
protected:
    bool AnswersHere() const override;
    void Open() override;
    void OnStart() override;

private:
    Needed<GameObject> holder;
};

/// The game's pages on social networks.
class SocialStand : public SingletonShown<SocialStand, Stand> {
    HARVALE_COMPONENT(SocialStand)
public:
    void OpenSocialPanel();

protected:
    bool AnswersHere() const override;
    void Open() override { OpenSocialPanel(); }
};

/// Where players chat. Its page is a setting (see Deployment.h).
class ChatGroupStand : public Stand {
    HARVALE_COMPONENT(ChatGroupStand)
protected:
    bool AnswersHere() const override;
    void Open() override;
};

/// The page of the present event, while there is one.
class XmasTreeStand : public Stand {
    HARVALE_COMPONENT(XmasTreeStand)
protected:
    bool AnswersHere() const override;
    void Open() override;
};

}  // namespace harvale
