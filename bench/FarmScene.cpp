// Plays the farm with 300 objects and prints how long its scene takes to load, what a frame costs, with and without
// drawing, and how much memory the game takes: farm_scene [--farm sunny_acre] [--frames 120] [PICTURE.png]
//
// It also compares frames that reuse the renderer's pictures of still objects with frames that draw everything, and
// prints how often these pictures were made anew in a minute.
//
//     --lobby         the player stays in the lobby
//     --lake          the player fishes, and has thrown the hook as far as he can
//     --panels 40     as many closed panels of 60 controls stand in the scene
//     --visit         the player visits the farm
//     --map           the player drags the world map, by 20 pixels a frame
//     --game NAME     plays a mini-game's scene in place of the farm: Seeding_minigame, Whackamole_minigame
//     --cards 138     opens a list with so many cards at the end, each with the picture of another model

#include <fmt/format.h>

#include <algorithm>
#include <chrono>
#include <filesystem>
#include <fstream>
#include <functional>

#include "FarmInWindow.h"
#include "core/ports/ShownFarm.h"
#include "engine/scene/SceneFile.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "engine/world/MeshView.h"
#include "engine/world/WorldDrawing.h"
#include "engine/world/WorldKit.h"
#include "hud/Lobby.h"
#include "lobby/map/VisitRequest.h"
#include "lobby/map/WorldMapView.h"
#include "minigames/fishing/HookThrow.h"
#include "minigames/fishing/LakeUi.h"
#include "minigames/seeding/SeedingGameManager.h"
#include "minigames/whackamole/MoleGameManager.h"
#include "server/records/Farm.h"
#include "session/LoadGameData.h"

using namespace harvale;

namespace {

thread_local size_t allocations = 0;  // counts the main thread alone: the local server runs in this process, too

}  // namespace

void* operator new(size_t size) {
    ++allocations;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept {
    std::free(memory);
}
void operator delete(void* memory, size_t) noexcept {
    std::free(memory);
}

namespace {

/// The process's resident memory.
long MegabytesInUse() {
    std::ifstream status("/proc/self/status");
    for (std::string line; std::getline(status, line);) {
        if (line.starts_with("VmRSS:")) return std::atol(line.c_str() + 6) / 1024;
    }
    return 0;
}

struct Costs {
    double median, best, longest;
};

template <class Call>
Costs Measure(int frames, Call frame) {
    std::vector<double> costs;
    for (int i = 0; i < frames; ++i) {
        const double start = NowMs();
        frame();
        costs.push_back(NowMs() - start);
    }
    std::sort(costs.begin(), costs.end());
    return {costs[costs.size() / 2], costs[0], costs.back()};
}

/// Scene text of a panel with a list of rows, as most panels have.
std::string ClosedPanel(int index) {
    std::string rows;
    for (int i = 0; i < 12; ++i) {
        rows +=
            fmt::format(R"({{"use": "controls/Row", "in": {{"Name": {{"Text": {{"text": "Row {}"}}}}}}, "children": [
            {{"use": "controls/SmallQuietButton", "text": "-"}}, {{"use": "controls/SmallButton", "text": "+"}}]}},)",
                        i);
    }
    return fmt::format(R"({{"name": "Panel{}", "rect": {{"anchor": "fill"}}, "children": [
        {{"use": "core/Panel", "text": "Feed", "children": [
            {{"name": "Rows", "use": "controls/ScrollList", "children": [{}]}},
            {{"name": "Done", "use": "controls/Button", "text": "Done"}}]}}]}})",
                       index, rows.substr(0, rows.size() - 1));
}

/// Copies all scene files to `folder`, adds closed panels to the farm's scene there, and makes the game use the copies.
void AddPanels(const std::string& folder, int count) {
    std::filesystem::copy("scenes", folder, std::filesystem::copy_options::recursive);
    std::filesystem::rename(folder + "/GameScene.json", folder + "/Farm.json");
    std::ofstream scene(folder + "/GameScene.json");
    scene << R"({"use": "Farm", "in": {"Interface": {"children": [)";
    for (int i = 0; i < count; ++i) scene << (i ? "," : "") << ClosedPanel(i);
    scene << "]}}}";
    SceneFile::SetFolder(folder);
}

/// Cost of a frame with the renderer's kept pictures, as a share of the cost without them.
double ShareWithKeptPictures(WorldRenderer& renderer, const std::function<void()>& frame) {
    constexpr int turns = 10, framesOfTurn = 20;
    std::vector<double> costs[2];
    for (int turn = 0; turn < turns; ++turn) {
        renderer.keepsStill = turn % 2 == 0;
        Measure(5, frame);  // not timed: these frames make the pictures, or wait for earlier frames
        costs[turn % 2].push_back(Measure(framesOfTurn, frame).median);
    }
    renderer.keepsStill = true;
    return *std::min_element(costs[0].begin(), costs[0].end()) / *std::min_element(costs[1].begin(), costs[1].end());
}

void TellOfKeptPictures(Program& program) {
    WorldRenderer& renderer = WorldDrawing::Running()->Renderer();
    const double share = ShareWithKeptPictures(renderer, [&] { program.Step(1.0 / 60); });
    const int pictures = renderer.StillDrawCount(), shadows = renderer.ShadowDrawCount();
    for (int i = 0; i < 600; ++i) program.Step(0.1);
    fmt::print(
        "frames that keep what stands still take {:.2f} of the others; in a minute it was drawn {} times, and "
        "its shadows {} times\n",
        share, renderer.StillDrawCount() - pictures, renderer.ShadowDrawCount() - shadows);
}

void OpenCards(size_t count) {
    const Ref<GameObject> canvas = GameObject::Create("Cards");
    canvas->AddComponent<Canvas>()->order = 100;
    const Ref<GameObject> list = SceneFile::Make("controls/ScrollGrid", canvas);
    std::vector<std::string> models = WorldKit::Models().Names();
    models.resize(std::min(models.size(), count));
    for (const std::string& model : models) {
        const Ref<GameObject> card = SceneFile::Make("controls/Card", list->Find("Content"));
        card->FindDescendant("Photo")->GetComponent<Image>()->SetAddress("model:" + model);
    }
}

/// Plays until the hook hangs in the water near the other shore.
void GoFishing(Program& program) {
    const auto play = [&](int seconds) {
        for (int i = 0; i < seconds * 60; ++i) program.Step(1.0 / 60);
    };
    World::Get().LoadScene("Fishing2D");
    play(2);
    LakeUi::instance()->StartSpeedFishingFreeTrial();
    play(8);
    HookThrow::instance()->OnHookAim();
    play(2);
    HookThrow::instance()->OnHookThrow();
    play(10);
}

/// Visits a farm by way of the world map, as players do.
void GoVisiting(Program& program) {
    VisitRequest::Set(LoadGameData::instance()->GetFarm()->id);
    World::Get().LoadScene("WorldMap");
    program.Step(1.0 / 60);
    while (shownFarm != FarmType::COPLAYER_FARM || World::Get().ActiveScene() != "GameScene") {
        program.WaitForReplies(0.002);
        program.Step(1.0 / 60);
    }
    for (int i = 0; i < 60 * 6; ++i) program.Step(1.0 / 60);
}

void Drag(WorldMapView& map) {
    const double degreesOf20Pixels = 20 * 6.0 / Services::Options().width;
    map.SetCentre({map.Centre().longitude + degreesOf20Pixels, map.Centre().latitude});
}

size_t TrianglesInScene() {
    size_t corners = 0;
    for (const MeshView* view : World::On<MeshView>()) corners += view->mesh() ? view->mesh()->Indices().size() : 0;
    return corners / 3;
}

void StartRound() {
    if (SeedingGameManager::exists()) SeedingGameManager::instance()->StartGame(0);
    if (MoleGameManager::exists()) MoleGameManager::instance()->StartGame();
}

}  // namespace

int main(int count, char** words) {
    std::string farm = "full_farm", game, picture;
    int frames = 120, panels = 0, cards = 0;
    bool isInLobby = false, isAtLake = false, isVisitor = false;
    for (int i = 1; i < count; ++i) {
        const std::string word = words[i];
        if (word == "--farm" && i + 1 < count)
            farm = words[++i];
        else if (word == "--frames" && i + 1 < count)
            frames = std::atoi(words[++i]);
        else if (word == "--panels" && i + 1 < count)
            panels = std::atoi(words[++i]);
        else if (word == "--cards" && i + 1 < count)
            cards = std::atoi(words[++i]);
        else if (word == "--game" && i + 1 < count)
            game = words[++i];
        else if (word == "--lobby")
            isInLobby = true;
        else if (word == "--lake")
            isAtLake = true;
        else if (word == "--visit")
            isVisitor = true;
        else if (word == "--map")
            game = "WorldMap";
        else
            picture = std::filesystem::absolute(word).string();
    }
    MeasuredGame measured(farm);
    if (panels > 0) AddPanels(measured.folder.path + "/scenes", panels);
    constexpr double step = 1.0 / 60;
    double loading = 0;
    const std::unique_ptr<Program>& program = measured.program;
    const auto enterFarm = [&](SDL_Window* window) {
        constexpr int longestWay = 60 * 30, settling = 60 * 6;
        measured.Start(window);
        const auto isThere = [] { return World::Get().ActiveScene() == "GameScene"; };
        for (int i = 0; i < longestWay && !isThere(); ++i) {
            program->WaitForReplies(0.002);
            const double start = NowMs();
            program->Step(step);
            loading = NowMs() - start;
        }
        const double start = NowMs();
        program->Step(step);
        fmt::print("the scene is there after {:.1f} ms, its first frame takes {:.1f} ms\n", loading, NowMs() - start);
        if (!isInLobby) Lobby::instance()->GotoFarmFromLobby();
        if (!game.empty()) {
            World::Get().LoadScene(game);
            program->Step(step);
            program->Step(step);
            StartRound();
        }
        for (int i = 0; i < settling; ++i) program->Frame();
        if (isAtLake) GoFishing(*program);
        if (isVisitor) GoVisiting(*program);
    };
    enterFarm(nullptr);
    int allocating = 0;
    const Costs logic = Measure(frames * 5, [&] {
        const size_t before = allocations;
        program->Step(step);
        allocating += allocations > before;
    });
    enterFarm(measured.UnseenWindow());
    const std::vector<Ref<WorldMapView>> maps = World::Get().FindAll<WorldMapView>();
    const Costs all = Measure(frames, [&] {
        if (!maps.empty()) Drag(*maps[0]);
        program->Step(step);
    });
    fmt::print("{}: {} meshes, {} triangles in the scene\n", game.empty() ? farm : game,
               World::Get().FindAll<MeshView>().size(), TrianglesInScene());
    fmt::print(
        "frame {:.1f} ms (best {:.1f}, longest {:.1f}), logic {:.2f} ms (best {:.2f}), {} of {} frames allocate, "
        "{} MB\n",
        all.median, all.best, all.longest, logic.median, logic.best, allocating, frames * 5, MegabytesInUse());
    if (maps.empty()) TellOfKeptPictures(*program);
    if (cards > 0) {
        OpenCards(size_t(cards));
        const Costs opening = Measure(60, [&] { program->Step(step); });
        fmt::print("{} cards open: longest frame {:.1f} ms, median {:.1f}\n", cards, opening.longest, opening.median);
    }
    if (!picture.empty()) program->Shot(picture);
    return 0;
}
