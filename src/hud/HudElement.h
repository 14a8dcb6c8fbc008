#pragma once
/// A piece of the display on the farm or in the lobby, which is shown and hidden automatically. The scene file says
/// where it belongs and what hides it:
///
///     {"name": "Offer", "HudElement": {"place": "Farm", "hidesBehindSideMenu": true}, "children": [...]}
///
/// `LobbyController` decides in every frame which pieces show. Code that hides a piece for other reasons, such as a
/// tutorial, hides an object around it or inside it.

#include <vector>

#include "engine/scene/Component.h"

namespace harvale {

class CanvasGroup;

class HudElement : public Component {
    HARVALE_COMPONENT(HudElement)
public:
    enum class Place { Farm, Lobby, Both };
    Place place = Place::Farm;
    bool hidesBehindSideMenu = false, hidesBehindBottomMenu = false, hidesBehindToast = false;
    bool waitsForSideMenu = false;  ///< also hidden until the side menu is gone
    bool servesTutorial = false;    ///< also shows on the practice farm
    bool servesWalks = false;       ///< also shows in the third-person view

    /// Called in every frame: fades the piece in or out by a step. Once it is invisible, its object is deactivated.
    void Show(bool isWanted);

    static const std::vector<HudElement*>& All() { return all; }

protected:
    void OnCreate() override;
    void OnDestroy() override;

private:
    float secondsToFade = 0.15F;
    Ref<CanvasGroup> group;
    float alpha = -1;  // below 0 until the first `Show`, which doesn't fade

    static inline std::vector<HudElement*> all;
};
HARVALE_ENUM(HudElement::Place, Farm, Lobby, Both)

}  // namespace harvale
