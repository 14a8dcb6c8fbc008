// Measures the interface toolkit: panels that are built and shown, labels that change, and an idle interface.
// Only the last case is drawn.
//
//     ninja -C build/bench bench_ui && build/bench/bench/bench_ui        (from the project's folder)

#include <malloc.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <new>

#include "engine/input/Input.h"
#include "engine/scene/SceneFile.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Components.h"
#include "engine/ui/InterfaceDrawing.h"
#include "engine/ui/Screen.h"

static size_t allocations = 0, bytesInUse = 0;

void* operator new(size_t size) {
    void* memory = std::malloc(size);
    if (!memory) throw std::bad_alloc();
    ++allocations;
    bytesInUse += malloc_usable_size(memory);
    return memory;
}
void operator delete(void* memory) noexcept {
    bytesInUse -= malloc_usable_size(memory);
    std::free(memory);
}
void operator delete(void* memory, size_t) noexcept {
    operator delete(memory);
}

namespace harvale {
namespace {

/// A title, eleven rows of icon, name, amount and two buttons, and a button below.
std::string PanelOfSixtyControls() {
    std::string rows;
    for (int i = 0; i < 11; ++i) {
        rows += fmt::format(
            R"({{"name": "Row{0}", "rect": {{"size": [900, 80]}}, "LineLayout": {{"axis": "Horizontal", "spacing": 12, "fitsChildWidth": true}}, "children": [
            {{"name": "Icon", "rect": {{"size": [64, 64]}}, "Image": {{"icon": "feed"}}}},
            {{"name": "Name", "rect": {{"size": [100, 80]}}, "LayoutElement": {{"flexible": [1, -1]}}, "Text": {{"text": "Corn feed {0}"}}}},
            {{"name": "Amount", "rect": {{"size": [100, 80]}}, "Text": {{"style": "number", "text": "{0}"}}}},
            {{"name": "Less", "use": "controls/SmallQuietButton", "text": "-"}},
            {{"name": "More", "use": "controls/SmallButton", "text": "+"}}]}},)",
            i);
    }
    return R"({"name": "Panel", "rect": {"size": [1000, 1000]}, "Image": {"style": "panel"}, "LineLayout": {"spacing": 4, "expandsChildWidth": true}, "children": [
        {"name": "Title", "rect": {"size": [900, 60]}, "Text": {"style": "title", "text": "Feed"}},)" +
           rows + R"({"name": "Done", "use": "controls/Button", "text": "Done"}]})";
}

template <class Step>
void Measure(const char* name, int warmUp, int times, Step run) {
    std::vector<double> samples;
    samples.reserve(size_t(warmUp + times));
    size_t before = 0, bytesBefore = 0;
    for (int i = 0; i < warmUp + times; ++i) {
        if (i == warmUp) before = allocations, bytesBefore = bytesInUse;
        const auto begin = std::chrono::steady_clock::now();
        run(i);
        samples.push_back(std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - begin).count());
    }
    const double each = double(allocations - before) / times;
    const long kept = long(bytesInUse - bytesBefore);
    std::sort(samples.begin() + warmUp, samples.end());
    std::printf("%-28s median %7.3f ms, lowest %7.3f ms, %8.1f allocations, %ld bytes kept in the end\n", name,
                samples[size_t(warmUp + times / 2)], samples[size_t(warmUp)], each, kept);
}

void MeasureAll() {
    RegisterUiComponents();
    World world;
    AddUiSystems(world);
    auto drawing = std::make_unique<InterfaceDrawing>();
    const Ref<GameObject> canvas = GameObject::Create("Canvas");
    canvas->AddComponent<Canvas>();
    canvas->AddComponent<Raycaster>();
    const auto frame = [&] {
        world.Frame(1.0 / 60);
        drawing->Collect();
        Input::Get().EndFrame();
    };

    const Ref<GameObject> panel = SceneFile::Parse(*JsonValue::Parse(PanelOfSixtyControls()));
    Measure("panel_build", 20, 200, [&](int) { GameObject::DestroyImmediately(GameObject::Clone(*panel, canvas)); });
    Ref<GameObject> shown;
    Measure("panel_show", 20, 200, [&](int) {
        if (shown) GameObject::DestroyImmediately(shown);
        shown = GameObject::Clone(*panel, canvas);
        frame();
    });
    Measure("one panel stays open", 20, 200, [&](int) { frame(); });

    GameObject::DestroyImmediately(shown);
    for (int i = 0; i < 40; ++i) GameObject::Clone(*panel, canvas)->SetActive(false);
    for (int i = 0; i < 12; ++i) SceneFile::Make("controls/HudButton", canvas);
    Measure("40 closed panels and a HUD", 20, 200, [&](int) { frame(); });

    std::vector<Ref<Text>> labels;
    for (int i = 0; i < 200; ++i) {
        const Ref<GameObject> label = GameObject::Create("Label", canvas);
        label->AddComponent<RectTransform>()->SetAnchoredPosition({-800 + 160 * (i % 10), -500 + 50 * (i / 10)});
        labels.push_back(label->AddComponent<Text>());
    }
    const auto changeLabels = [&](int frameNumber) {
        for (size_t i = 0; i < labels.size(); ++i)
            labels[i]->SetText(fmt::format("Corn {}: {:06}", i % 10, frameNumber));
        frame();
    };
    Measure("200 labels that change", 20, 200, changeLabels);

    const auto device = GraphicsDevice::CreateHeadless(1280, 720);
    if (!device) return;
    Screen::SetSize({1280, 720});
    Measure("the same, drawn", 20, 200, [&](int frameNumber) {
        changeLabels(frameNumber);
        device->BeginFrame(Palette::Get("oat"));
        drawing->Draw(*device);
        glFinish();
        device->EndFrame();
    });
    drawing.reset();
}

}  // namespace
}  // namespace harvale

int main() {
    harvale::MeasureAll();
}
