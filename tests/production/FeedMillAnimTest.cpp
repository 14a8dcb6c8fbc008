#include "production/mill/FeedMillAnim.h"

#include "core/ports/ShownFarm.h"
#include "production/ProducersTest.h"
#include "server/records/Farm.h"
#include "server/records/FarmDetails.h"
#include "session/FarmInit.h"

namespace harvale {
namespace {

class FeedMillAnimTest : public ProducersTest {
protected:
    static Ref<GameObject> Part(const std::string& name) {
        return FeedMillAnim::instance()->object().FindDescendant(name);
    }
    /// The number of mills that shows, such as "x 2"; "" for a ruin.
    std::string Shown() {
        const Ref<Text> count = Part("QtyTxt")->GetComponent<Text>();
        EXPECT_NE(count->IsObjectActive(), Part("Broken")->IsActive());
        return count->IsObjectActive() ? count->text() : "";
    }
    void Count() {
        const Ref<GameObject> mill = FeedMillAnim::instance()->object();
        GameObject::Clone(*mill, mill->transform.Position(), {1, 0, 0, 0});
        GameObject::Destroy(mill);
        host.Frames(3);
    }
};

TEST_F(FeedMillAnimTest, TheSignCountsTheMillsOfTheShownFarm) {
    const int player = int(host.server.OwnSession().playerId);
    const auto mills = [&](int waitingTime) {
        return fmt::format(
            R"({{"mills": [{{"millOwnerId": {0}, "waitingTime": {1}}}, {{"millOwnerId": 77, "waitingTime": 9}}]}})",
            player, waitingTime);
    };
    const struct {
        const char* what;
        FarmType farm;
        double available, locked;
        int waitingTime;
        const char* shown;
        int requests;
    } rows[] = {
        {"parts of mills don't count", FarmType::PLAYER_FARM, 2.7, 0, 5, "x 2", 0},
        {"one works", FarmType::PLAYER_FARM, 1, 1, 5, "x 2", 1},
        {"none of them works", FarmType::PLAYER_FARM, 0, 1, 0, "", 1},
        {"a visited farm", FarmType::COPLAYER_FARM, 0, 0, 0, "x 3", 0},
        {"the practice farm", FarmType::ROSE_FARM, 4, 0, 0, "", 0},
    };
    FarmInit::coPlayerFarmDetails =
        Shared<FarmDetails>::Make({.accounts = {{.balance = 1.9, .locked = 2, .asset = "fm"}}});
    for (const auto& row : rows) {
        SCOPED_TRACE(row.what);
        host.server.ClearFaults();
        host.server.Answer("GET */feed_mills", mills(row.waitingTime), 0);
        AllAssetsData::instance()->updateAssetBalance("fm", row.available, row.locked);
        shownFarm = row.farm;
        host.server.ForgetRequests();
        Count();
        EXPECT_EQ(Shown(), row.shown);
        EXPECT_EQ(host.server.Requests().size(), row.requests);
    }
}

TEST_F(FeedMillAnimTest, BoxesOfFeedPassTwoDoors) {
    Count();
    const Vec3 in = Part("doorIn")->transform.LocalPosition(), out = Part("doorOut")->transform.LocalPosition();
    const auto isOpen = [](const std::string& door, Vec3 closed) {
        return Part(door)->transform.LocalPosition().y > closed.y + 0.5F;
    };
    double firstOpen = 0, secondOpen = 0;
    for (int i = 0; i < 300 && secondOpen == 0; ++i) {
        host.Advance(100ms);
        if (firstOpen == 0 && isOpen("doorIn", in)) firstOpen = i * 0.1;
        if (isOpen("doorOut", out)) secondOpen = i * 0.1;
    }
    EXPECT_GT(firstOpen, 0);
    EXPECT_NEAR(secondOpen - firstOpen, 2.9, 1) << "the way from the first point to the second";
}

}  // namespace
}  // namespace harvale
