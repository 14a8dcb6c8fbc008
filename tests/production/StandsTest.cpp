// Stands by the wayside, and the farm in winter.

#include "production/scenery/Stands.h"

#include "core/PanelRegistry.h"
#include "core/WebView.h"
#include "core/ports/ShownFarm.h"
#include "engine/draw/Palette.h"
#include "engine/world/MeshView.h"
#include "farm/scenery/Ground.h"
#include "production/ProducersTest.h"
#include "server/records/LaunchData.h"

namespace harvale {
namespace {

// Moves the camera to a stand, presses on it and lets go, then names what opened. The rows below
// lean on this, so every case goes the same way from pointer to result.
class StandsTest : public ProducersTest {
protected:
    /// What a tap on the stand opens: the name of a panel, "page", "browser" or "".
    std::string TapOn(const Stand& stand, float slide, bool isCovered) {
        // The place to press is worked out in screen pixels further down, so the camera has to be
        // at rest on the stand by then.
        GameManager::instance()->FocusCameraPos(stand.transform().Position(), true);
        host.Advance(2s);
        // The covering panel is not among the names looked for below, so a tap that it catches
        // gives "" and not its own name.
        if (isCovered) PanelRegistry::Open("HousePopupPanel");
        host.Advance(500ms);
        // The result is dropped on purpose: calls made before the tap must not be taken for calls
        // of the tap.
        host.Outside();
        const Vec2 place = PixelsOf(stand.GetComponent<Collider>()->WorldBounds().Center());
        Press(place);
        // The pointer moves between press and release. By the rows below, a slide of 20 still
        // counts as a tap and one of 60 is a drag that opens nothing.
        Input::Get().MovePointer(place + Vec2(slide, 0));
        Frame();
        Release();
        host.Advance(500ms);
        for (const char* panel : {"SocialPanel", "BiomePanelUI"}) {
            if (PanelRegistry::IsOpen(panel)) return panel;
        }
        if (WebView::instance()->isWebViewOpen()) return "page";
        const JsonValue calls = host.Outside();
        for (const JsonValue& call : calls.Items()) {
            if (call["to"].AsText() == "browser") return "browser";
        }
        return "";
    }
};

TEST_F(StandsTest, EachOpensItsOwnWhereItAnswers) {
    const Ref<Stand> social = World::Get().FindAll<SocialStand>().at(0),
                     chat = World::Get().FindAll<ChatGroupStand>().at(0),
                     event = World::Get().FindAll<XmasTreeStand>().at(0),
                     biome = World::Get().FindAll<BiomeHome>().at(0);
    const struct {
        const char* what;
        Ref<Stand> stand;
        FarmType farm;
        float slide;
        const char* opened;
        bool isCovered = false;
    } rows[] = {
        {"social", social, FarmType::PLAYER_FARM, 20, "SocialPanel"},
        {"social, dragged", social, FarmType::PLAYER_FARM, 60, ""},
        {"social, practice", social, FarmType::ROSE_FARM, 0, ""},
        {"chat", chat, FarmType::PLAYER_FARM, 0, "browser"},
        {"chat, practice", chat, FarmType::ROSE_FARM, 0, ""},
        {"event", event, FarmType::PLAYER_FARM, 0, "page"},
        {"event, dragged", event, FarmType::PLAYER_FARM, 60, ""},
        {"event, practice", event, FarmType::ROSE_FARM, 0, ""},
        {"biome", biome, FarmType::PLAYER_FARM, 0, "BiomePanelUI"},
        {"social, behind a panel", social, FarmType::PLAYER_FARM, 0, "", true},
        {"event, behind a panel", event, FarmType::PLAYER_FARM, 0, "", true},
    };
    for (const auto& row : rows) {
        // The same stand answers on the player's own farm and stays silent on the practice farm,
        // so the farm is set before each tap.
        shownFarm = row.farm;
        EXPECT_EQ(TapOn(*row.stand, row.slide, row.isCovered), row.opened) << row.what;
        // Whatever this row opened has to be gone before the next one, or TapOn would find it and
        // report it again.
        PanelRegistry::CloseAll();
        WebView::instance()->CloseWeb();
        host.Advance(1s);
    }
}

TEST_F(StandsTest, InWinterSnowLiesOnTheLandAndASnowmanStandsThere) {
    const auto snowyShare = [] {
        size_t snowy = 0, all = 0;
        // Only the lowest byte of the packed colour is compared: a corner counts as snowy when
        // that byte is above the one of the light grass.
        const uint32_t light = PackColor(Palette::Get("grassLight")) & 0xFF;
        for (const Ref<MeshView>& view : Ground::instance()->object().GetComponentsInChildren<MeshView>()) {
            if (!view->mesh()) continue;
            for (const MeshVertex& corner : view->mesh()->Vertices()) snowy += (corner.color & 0xFF) > light, ++all;
        }
        return double(snowy) / double(all);
    };
    const std::string snowman = "/GameScene/PlayerFarm/Buildings/Wayside/Winter Things/First Snowman";
    const double inSummer = snowyShare();
    EXPECT_FALSE(host.IsVisible(snowman));
    // The scene is loaded again after the theme is set, and the land and the snowman are looked at
    // only then.
    AllAssetsData::instance()->launchData->settings.gameThemeEvent = GameThemeEvent{.christmas = 1};
    World::Get().LoadScene("GameScene");
    host.Advance(6s);
    EXPECT_TRUE(host.IsVisible(snowman));
    // The share must grow by more than a quarter of all corners: from 0.1 in summer it would have
    // to pass 0.35.
    EXPECT_GT(snowyShare(), inSummer + 0.25);
}

}  // namespace
}  // namespace harvale
