// What players do most, told as short stories that the client and the local server play together.

#include "LocalServerTest.h"

#include "engine/text/Encoding.h"
#include "server/SecureMessage.h"
#include "server/records/Account.h"
#include "server/records/Animals.h"
#include "server/records/Conversion.h"
#include "server/records/Crops.h"
#include "server/records/Farm.h"
#include "server/records/LaunchData.h"
#include "server/records/Mills.h"
#include "server/records/MiniGames.h"
#include "server/records/Mining.h"
#include "server/records/Rewards.h"
#include "server/records/Superhero.h"
#include "server/records/Wallet.h"

namespace harvale {
namespace {

TEST_F(LocalServerTest, APlayerSignsInWithTheCodeFromTheMail) {
    const std::string mail = "rosie@sunnyacre.farm", password = "sunny-acre";
    Do(requests()->SendMailOtp(mail, "false"));
    const HV_Auth player = Get(requests()->LoginVerify(mail, password, "", server.LastCode(mail), false));
    settings.SetText("token", player.jwt_token);
    EXPECT_EQ(Get(requests()->GetUserProfile()).uid, player.uid);
}

TEST_F(LocalServerTest, ACropGrowsFromSeedToHarvest) {
    const ObjPosition field = Get(requests()->CreateObjPosition(2, R"({"x":12,"y":4,"d":0})"));
    const LandCrop sown = Get(requests()->SeedLandCrop("cos", field.id, "ocl"));
    EXPECT_EQ(sown.positionId, field.id);
    EXPECT_NE(Get(requests()->WaterLandCrop(sown.id)).wateredAt, "");
    EXPECT_EQ(Wait(requests()->HarvestLandCrop(sown.id)).statusMessage, "This isn't ripe yet.");
    server.StepTime(3h);
    EXPECT_GT(Get(requests()->HarvestLandCrop(sown.id)).cropAmount, 0);
    Do(requests()->DeleteObjPosition(field.id));
}

TEST_F(LocalServerTest, AnimalsAreFedAndGraze) {
    EXPECT_EQ(Get(requests()->AnimalFeeding(1)).animalFeed.shed, 1);
    EXPECT_TRUE(Get(requests()->SetAnimalFeedPause("bsh", 1)).feedPause.paused);
}

TEST_F(LocalServerTest, OrdersRunAtTheMillAndInTheMine) {
    EXPECT_EQ(Get(requests()->StartGrinding("coc", 20, 1, "mill-1")).cropAmount, 20);
    const Conversion conversion = Get(requests()->ConvertExtractToGc("egg", 15, 1.25));
    server.StepTime(15h);
    EXPECT_EQ(Get(requests()->GetActiveHVXMiningsStatus()).at(0).type, "v1");
    EXPECT_EQ(Get(requests()->CollectHVXFromMining(std::to_string(conversion.id), "v1")).id, conversion.id);
}

TEST_F(LocalServerTest, AShopPageKnowsWhoOpensIt) {
    const std::string profile = PercentEncode(*SecureMessage::StringCipher::Encrypt(requests()->GetToken()));
    server.SetBalance("usdt", 4321);
    const std::string other = "hazel@willowbrook.farm";
    Do(requests()->SendMailOtp(other, "false"));
    const HV_Auth last = Get(requests()->LoginVerify(other, "willow-brook", "", server.LastCode(other), false));
    settings.SetText("token", last.jwt_token);
    Get(requests()->GetUserProfile());

    std::string page;
    http.Send({.url = server.Url() + "pages/store?profile=" + profile},
              [&](const HttpReply& reply) { page = reply.body; });
    while (page.empty()) {
        http.WaitFor(20s);
        http.Poll();
    }
    EXPECT_NE(page.find("You have 4321 USDT"), std::string::npos) << page;
}

TEST_F(LocalServerTest, AStageOfAMineIsWonWithAnEncipheredReport) {
    server.SetBalance("en", 10);
    Do(requests()->StartAssetMining("ocl", 2, 40, 24));
    const int mine = Get(requests()->GetActiveAssetMiningsStatus()).back().id;
    const MiningJobsStatusData stage = Get(requests()->StartSelfMining(mine));
    EXPECT_EQ(Get(requests()->UpdateMiningJobProgress(stage.id, "success")).currentStage, 1);
    EXPECT_FALSE(Get(requests()->GetMiningAvatarStatus()).isAvailable);
}

TEST_F(LocalServerTest, ScoresAndSpinsCount) {
    const int row = Get(requests()->PostMinigameInitScore("wam"));
    Get(requests()->PostWhackAMoleScoreData("300", "95", row, 1));
    EXPECT_EQ(Get(requests()->GetWhackAMoleLeaderboardData()).topScore.score, 300);
    const int spin = Get(requests()->GetSpinWheelAssets()).historyId;
    EXPECT_NE(Get(requests()->GetSpinWheelResult(std::to_string(spin))).asset, "");
}

TEST_F(LocalServerTest, AWithdrawalAddressIsSavedActivatedAndRemoved) {
    const Beneficiary saved =
        Get(requests()->AddBeneficiary("usdt", "TQ5f8sVt1xWZk7NmbU2cEr9LhYd3PaGjX5", "", "Phone"));
    const std::string pin = server.LastCode("rosie@sunnyacre.farm");
    EXPECT_EQ(Get(requests()->AddBeneficiaryOtp(saved.id, pin)).state, "active");
    for (const Beneficiary& left : Get(requests()->RemoveBeneficiary(saved.id))) EXPECT_NE(left.id, saved.id);
    EXPECT_TRUE(Wait(requests()->ValidateTRCNetwork("TQ5f8sVt1xWZk7NmbU2cEr9LhYd3PaGjX5")));
    EXPECT_FALSE(Wait(requests()->ValidateERCNetwork("nowhere")));
}

}  // namespace
}  // namespace harvale
