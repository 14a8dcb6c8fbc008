#include "farm/older/ObjectMoveHandler.h"

#include "farm/placing/PlacingTest.h"

namespace harvale {
namespace {

class ObjectMoveHandlerTest : public PlacingTest {
protected:
    ObjectMoveHandlerTest() : PlacingTest("OlderFarm") {}

    /// Drags an object to a place. The older farm's drags begin after a press of half a second.
    void DragTo(const Ref<DragRotHandler>& object, Vec3 place) {
        LookAt(object);
        Press(PixelsOf(object));
        Frame(0.51);
        Frame();
        Input::Get().MovePointer(PixelsOf(place));
        Frame();
        Release();
        Frame();
    }
};

TEST_F(ObjectMoveHandlerTest, ATapOpensThePanelOfTheObject) {
    const struct {
        const char *object, *opens;
    } cases[] = {{"Cow Shed", "ShedFeedingUI.card/Holder"},
                 {"Tutorial Stand", "HowToPlayUi.holder"},
                 {"well", "ExtractPanelOnAsset.card/Holder"}};
    for (const auto& now : cases) {
        SCOPED_TRACE(now.object);
        const Ref<GameObject> building =
            World::Get().FindObject("/GameScene/PlayerFarm/Buildings")->FindDescendant(now.object);
        Tap(building ? building->GetComponent<DragRotHandler>() : Placed(now.object));
        host.UntilVisible(now.opens);
        GameManager::instance()->CloseIfAnyPanelOpened();
        host.Advance(1s);
    }
}

TEST_F(ObjectMoveHandlerTest, ADropIsSavedOnlyOnAFreePlace) {
    const Ref<DragRotHandler> field = Placed("scl");
    const Vec3 home = field->transform().Position();
    DragTo(field, Placed("ocl")->transform().Position());
    EXPECT_EQ(field->transform().Position(), home) << "the place is taken";
    EXPECT_FALSE(host.IsVisible("DeployConfirmationPanel.holder"));

    DragTo(field, home + Vec3(0, 0, 1));
    host.Advance(1s);
    host.Tap("DeployConfirmationPanel.confirmButton");
    host.Advance(1s);
    EXPECT_NE(field->transform().Position(), home);
    EXPECT_EQ(CountRequests("PUT", "positions"), 1);
}

}  // namespace
}  // namespace harvale
