#pragma once
/// Hangs interface elements on a corner, an edge or the middle of their parent, for buttons of a scene file:
///
///     "calls": [{"target": "Presets", "call": "topLeft", "argument": "GameScene/Interface/Clock"}]

#include <string>

#include "engine/scene/Singletons.h"

namespace harvale {

class PositionObjects : public SingletonDestroy<PositionObjects> {
    HARVALE_COMPONENT(PositionObjects)
public:
    // Each takes the path of an element in the scene, and ignores other paths. The element keeps its offset.
    void topLeft(const std::string& uiObject) { Place(uiObject, {0, 1}); }
    void topMiddle(const std::string& uiObject) { Place(uiObject, {0.5F, 1}); }
    void topRight(const std::string& uiObject) { Place(uiObject, {1, 1}); }
    void middleLeft(const std::string& uiObject) { Place(uiObject, {0, 0.5F}); }
    void middle(const std::string& uiObject) { Place(uiObject, {0.5F, 0.5F}); }
    void middleRight(const std::string& uiObject) { Place(uiObject, {1, 0.5F}); }
    void bottomLeft(const std::string& uiObject) { Place(uiObject, {0, 0}); }
    void bottomMiddle(const std::string& uiObject) { Place(uiObject, {0.5F, 0}); }
    void bottomRight(const std::string& uiObject) { Place(uiObject, {1, 0}); }

private:
    static void Place(const std::string& uiObject, Vec2 point);
};

}  // namespace harvale
