#pragma once
/// A piece of the display around the farm, or of the lobby. It comes and goes by itself; the scene file says where it
/// belongs and what it makes room for:
///
///     {"name": "Offer", "DisplayPiece": {"place": "Farm", "hidesBehindSideMenu": true}, "children": [...]}
///
/// `LobbyController` decides in every frame. Whoever hides a piece for reasons of his own, as tutorials do, hides the
/// object around it.

#include <vector>

#include "engine/scene/Component.h"

namespace harvale {

class CanvasGroup;

class DisplayPiece : public Component {
    HARVALE_COMPONENT(DisplayPiece)
public:
    enum class Place { Farm, Lobby, Both };
    Place place = Place::Farm;
    bool hidesBehindSideMenu = false, hidesBehindBottomMenu = false, hidesBehindToast = false;
    bool waitsForSideMenu = false;  ///< lies in its way: comes back when it has slid out
    bool servesTutorial = false;    ///< also stands on the practice farm
    bool servesWalks = false;       ///< also stands while the player walks behind the farmer

    /// Fades in or out; the last wish counts. Out of sight its object is off.
    void Show(bool isWanted);

    static const std::vector<DisplayPiece*>& All() { return all; }

protected:
    void OnCreate() override;
    void OnDestroy() override;

private:
    float secondsToFade = 0.15F;
    Ref<CanvasGroup> group;
    float alpha = -1;  // below 0 until it was shown or hidden for the first time

    static inline std::vector<DisplayPiece*> all;
};
HARVALE_ENUM(DisplayPiece::Place, Farm, Lobby, Both)

}  // namespace harvale
