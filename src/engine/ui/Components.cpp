#include "engine/ui/Components.h"

#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/Hold.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Spinner.h"
#include "engine/ui/Toggle.h"

namespace harvale {

void RegisterUiComponents() {
    RegisterComponents<RectTransform, Canvas, Raycaster, CanvasGroup, SafeAreaFitter, Clip, Image, Text, LayoutElement,
                       LineLayout, GridLayout, SizeFitter, Button, Toggle, ToggleGroup, Slider, InputField, Dropdown,
                       ScrollView, SnapScroll, Hold, Spinner, ShownLate, Pulse>();
}

void AddUiSystems(World& world) {
    world.AddSystem(Moment::Input, Pointer::Update);
    world.AddSystem(Moment::Input, Control::ReadKeys);
    world.AddSystem(Moment::Layout, Layout::RebuildMarked);
}

}  // namespace harvale
