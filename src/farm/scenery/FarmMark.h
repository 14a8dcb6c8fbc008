#pragma once
/// A mark over an object of the farm: what the farmer should do there, or how long it still takes. The scene file
/// `scenes/farm/Mark.json` says how it looks.
///
///     mark->ShowAction("water");  // an icon, or a picture such as "model:tractor"; "" for nothing to do
///
/// It has one size on the screen however far away the camera is. `MarkDeclutter` decides which of many marks are shown.

#include <string>
#include <vector>

#include "engine/base/ProcessValue.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "engine/world/Collider.h"

namespace harvale {

class CameraView;

class FarmMark : public Component {
    HARVALE_COMPONENT(FarmMark)
public:
    using ListedAs = FarmMark;

    void ShowAction(const std::string& sign);

    /// The icon or picture that the mark shows; "" while it only shows a time, or nothing.
    const std::string& Action() const;
    /// True while the mark has an icon, a picture or a time to show.
    bool HasNews() const { return Shown() != nullptr; }
    /// The point in the world that the mark points at.
    Vec3 Tip() const;
    /// Size of what the mark shows, in canvas units.
    Vec2 Size() const;

    bool isSeen = true;  ///< set by `MarkDeclutter`: there is room for the mark
    /// True for plants: one mark is enough for neighbours that need the same. Each building has its own.
    bool speaksForNeighbours = false;
    bool isAtWork = false;  ///< shows work that is done in seconds; goes before all other marks

protected:
    void OnStart() override;
    void OnLateFrame() override;

private:
    /// The disc or pill that shows now; null for none.
    const GameObject* Shown() const;
    void Fade();
    void StandBefore(const CameraView& camera);

    float height = 1;     ///< height of the tip above the parent object
    float nearer = 3.2F;  ///< how much nearer to the camera than the tip, or tall plants would hide the mark
    Needed<Collider> action;
    Needed<Image> actionImg;
    Ref<CanvasGroup> group;             // group of the child that shows, or has shown last
    const GameObject* faded = nullptr;  ///< the child that showed in the last frame; only to compare
};

}  // namespace harvale
