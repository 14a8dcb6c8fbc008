// Runs every operation of `HV_Requests` against the local server, on a farm with enough of everything.

#include <gmock/gmock.h>

#include "EndpointCheck.h"
#include "LocalServerTest.h"
#include "host/ExpectedFault.h"
#include "localserver/base/GameTime.h"
#include "localserver/base/Secrets.h"
#include "server/Session.h"
#include "server/records/Account.h"
#include "server/records/Animals.h"
#include "server/records/Conversion.h"
#include "server/records/Crops.h"
#include "server/records/Farm.h"
#include "server/records/FarmDetails.h"
#include "server/records/Fishing.h"
#include "server/records/LaunchData.h"
#include "server/records/Mills.h"
#include "server/records/MiniGames.h"
#include "server/records/Mining.h"
#include "server/records/Referral.h"
#include "server/records/Rewards.h"
#include "server/records/Storages.h"
#include "server/records/Superhero.h"
#include "server/records/Wallet.h"

namespace harvale {
namespace {

constexpr const char *email = "rosie@sunnyacre.farm", *password = "sunny-acre";
constexpr const char* placed = R"({"x":12,"y":4,"d":0})";

class EveryOperationTest : public LocalServerTest {
protected:
    EveryOperationTest() {
        for (const char* asset : {"hvx", "usdt", "en", "pow", "water", "egg", "milk", "caf", "frf", "cof", "sbf", "be",
                                  "coc", "cos", "fcl", "ocl", "at"}) {
            server.SetBalance(asset, 1e6);
        }
        // Several heroes of each kind, since each can look after only one egg at a time.
        for (const char* hero : {"chi", "hlr"}) server.SetBalance(hero, 3);
    }

    /// Runs the row's operation on things that this farm has: the row's own ids may not exist here.
    Seen DoWhatIsPossible(const EndpointRow& row) {
        const auto action = actions.find(row.Name());
        return action == actions.end() ? Seen{} : action->second(*this);
    }

private:
    using Farm = EveryOperationTest;
    static const std::map<std::string, Seen (*)(Farm&)> actions;

    HV_Requests& Ask() { return *requests(); }
    template <class Reply>
    Seen Try(Task<Reply> task) {
        return Wait(See(std::move(task)));
    }
    void SignUp(const char* newEmail) {
        Do(Ask().SignupHarvale("Ann", "", "India", newEmail, password, ""));
        Get(Ask().SignupOtp("Ann", "", "India", newEmail, password, "", server.LastCode(newEmail)));
    }
    std::string TwoFactorCode() {
        if (secret.empty()) secret = Get(Ask().Auth2FAData()).secret;
        const std::string now = Get(Ask().GetLaunchData()).timeConfig.currentTime;
        return localserver::AuthenticatorCode(secret, localserver::GameTime::Read(now));
    }

    int SaveAddress(const std::string& address) { return Get(Ask().AddBeneficiary("usdt", address, "", "Phone")).id; }
    int Sow() {
        const ObjPosition land = Get(Ask().CreateObjPosition(2, placed));
        return Get(Ask().SeedLandCrop("cos", land.id, "ocl")).id;
    }
    int PlantTree() { return Get(Ask().CreateObjPosition(5, placed)).id; }
    int StartMine() {
        Do(Ask().StartAssetMining("ocl", 2, 40, 24));
        return Get(Ask().GetActiveAssetMiningsStatus()).back().id;
    }
    int Breed() { return Get(Ask().StartNewBreeding("chi", "hlr", "GEN_1_B", 4)).id; }

    std::string secret;  ///< key for the codes of the authenticator app
};

const std::map<std::string, Seen (*)(EveryOperationTest&)> EveryOperationTest::actions = {
    // Account
    {"LoginHarvale", [](Farm& farm) { return farm.Try(farm.Ask().LoginHarvale(email, password)); }},
    {"LoginVerify",
     [](Farm& farm) {
         farm.Do(farm.Ask().SendMailOtp(email, ""));
         return farm.Try(farm.Ask().LoginVerify(email, password, "", farm.server.LastCode(email), false));
     }},
    {"SignupHarvale",
     [](Farm& farm) { return farm.Try(farm.Ask().SignupHarvale("Ann", "", "India", "a@new.farm", password, "")); }},
    {"SendMailOtp", [](Farm& farm) { return farm.Try(farm.Ask().SendMailOtp(email, "")); }},
    {"SignupOtp",
     [](Farm& farm) {
         farm.Do(farm.Ask().SignupHarvale("Ann", "", "India", "b@new.farm", password, ""));
         const std::string code = farm.server.LastCode("b@new.farm");
         return farm.Try(farm.Ask().SignupOtp("Ann", "", "India", "b@new.farm", password, "", code));
     }},
    {"ForgotPassword", [](Farm& farm) { return farm.Try(farm.Ask().ForgotPassword(email, "0")); }},
    {"VerifyPassword", [](Farm& farm) { return farm.Try(farm.Ask().VerifyPassword(email, password)); }},
    {"ResquestAccountRemovalOtp",
     [](Farm& farm) { return farm.Try(farm.Ask().ResquestAccountRemovalOtp(email, "false")); }},
    {"RequestAccountRemoval",
     [](Farm& farm) {
         farm.SignUp("c@new.farm");
         farm.Do(farm.Ask().ResquestAccountRemovalOtp("c@new.farm", "false"));
         const std::string code = farm.server.LastCode("c@new.farm");
         return farm.Try(farm.Ask().RequestAccountRemoval("c@new.farm", password, code, "0"));
     }},
    {"AuthEnableOtp2FA",
     [](Farm& farm) {
         const std::string code = farm.TwoFactorCode();
         return farm.Try(farm.Ask().AuthEnableOtp2FA(code, farm.secret));
     }},
    {"AuthDisableOtp2FA", [](Farm& farm) { return farm.Try(farm.Ask().AuthDisableOtp2FA(farm.TwoFactorCode())); }},
    {"SendReferralNotification", [](Farm& farm) { return farm.Try(farm.Ask().SendReferralNotification(2)); }},

    // Wallet
    {"AddBeneficiary",
     [](Farm& farm) {
         return farm.Try(farm.Ask().AddBeneficiary("usdt", "TQ5f8sVt1xWZk7NmbU2cEr9LhYd3PaGjX5", "", "Phone"));
     }},
    {"AddBeneficiaryOtp",
     [](Farm& farm) {
         const int address = farm.SaveAddress("TQ5f8sVt1xWZk7NmbU2cEr9LhYd3PaGjX6");
         return farm.Try(farm.Ask().AddBeneficiaryOtp(address, farm.server.LastCode(email)));
     }},
    {"RemoveBeneficiary",
     [](Farm& farm) {
         const int address = farm.SaveAddress("TQ5f8sVt1xWZk7NmbU2cEr9LhYd3PaGjX7");
         return farm.Try(farm.Ask().RemoveBeneficiary(address));
     }},
    {"WithdrawAmount",
     [](Farm& farm) {
         const int address = farm.SaveAddress("TQ5f8sVt1xWZk7NmbU2cEr9LhYd3PaGjX8");
         farm.Get(farm.Ask().AddBeneficiaryOtp(address, farm.server.LastCode(email)));
         const std::string code = farm.TwoFactorCode();
         farm.Do(farm.Ask().AuthEnableOtp2FA(code, farm.secret));
         return farm.Try(farm.Ask().WithdrawAmount(12.5, address, "usdt", -1, code));
     }},
    {"ValidateTRCNetwork",
     [](Farm& farm) { return farm.Try(farm.Ask().ValidateTRCNetwork("TQ5f8sVt1xWZk7NmbU2cEr9LhYd3PaGjX5")); }},
    {"ValidateERCNetwork",
     [](Farm& farm) { return farm.Try(farm.Ask().ValidateERCNetwork("0x" + std::string(40, 'a'))); }},

    // Mills, crafting, conversion
    {"StartGrinding", [](Farm& farm) { return farm.Try(farm.Ask().StartGrinding("coc", 10, 1, "mill-1")); }},
    {"StartBreedFeedCrafting", [](Farm& farm) { return farm.Try(farm.Ask().StartBreedFeedCrafting(3, "be")); }},
    {"CraftEnergy", [](Farm& farm) { return farm.Try(farm.Ask().CraftEnergy(10, "be", "egg")); }},
    {"ConvertExtractToGc", [](Farm& farm) { return farm.Try(farm.Ask().ConvertExtractToGc("egg", 10, 1.25)); }},
    {"ConvertGcToAsset", [](Farm& farm) { return farm.Try(farm.Ask().ConvertGcToAsset("egl", 1, false)); }},
    {"CollectProAssetFromMining",
     [](Farm& farm) {
         const int run = farm.Get(farm.Ask().ConvertGcToAsset("egl", 1, false)).id;
         farm.server.AdvanceTime(48h);
         return farm.Try(farm.Ask().CollectProAssetFromMining(run));
     }},
    {"MineHVX", [](Farm& farm) { return farm.Try(farm.Ask().MineHVX("breakfast", 2)); }},
    {"CollectHVXFromMining",
     [](Farm& farm) {
         const int run = farm.Get(farm.Ask().ConvertExtractToGc("egg", 10, 1.25)).id;
         farm.server.AdvanceTime(48h);
         return farm.Try(farm.Ask().CollectHVXFromMining(std::to_string(run), "v1"));
     }},

    // Mining and jobs
    {"StartAssetMining", [](Farm& farm) { return farm.Try(farm.Ask().StartAssetMining("ocl", 2, 40, 24)); }},
    {"CollectAssetFromMining",
     [](Farm& farm) {
         const int mine = farm.StartMine();
         farm.Get(farm.Ask().PostMiningJob(mine, 1, false, true));
         Seen seen;
         // Tries every 10 minutes: a quarter of an hour after it is finished, the asset goes to the barn by itself.
         for (int i = 0; i < 200 && !seen.success; ++i) {
             farm.server.AdvanceTime(10min);
             seen = farm.Try(farm.Ask().CollectAssetFromMining(mine));
         }
         return seen;
     }},
    {"StartSelfMining", [](Farm& farm) { return farm.Try(farm.Ask().StartSelfMining(farm.StartMine())); }},
    {"PostMiningJob", [](Farm& farm) { return farm.Try(farm.Ask().PostMiningJob(farm.StartMine(), 1, false, false)); }},
    {"CancelMiningJob",
     [](Farm& farm) {
         const int mine = farm.StartMine();
         farm.Get(farm.Ask().PostMiningJob(mine, 1, false, false));
         return farm.Try(farm.Ask().CancelMiningJob(mine, 1));
     }},
    {"AcceptMiningJob",
     [](Farm& farm) {
         const int job = farm.Get(farm.Ask().GetMiningJobList()).at(0).id;
         return farm.Try(farm.Ask().AcceptMiningJob(job));
     }},
    {"UpdateMiningJobProgress",
     [](Farm& farm) { return farm.Try(farm.Ask().UpdateMiningJobProgress(farm.StartMine(), "success")); }},

    // Superheroes
    {"AddShRoom",
     [](Farm& farm) {
         farm.Get(farm.Ask().RemoveShRoom(1, "hlr", false));
         return farm.Try(farm.Ask().AddShRoom(1, "hlr", false));
     }},
    {"RemoveShRoom", [](Farm& farm) { return farm.Try(farm.Ask().RemoveShRoom(1, "chi", true)); }},
    {"StartNewBreeding", [](Farm& farm) { return farm.Try(farm.Ask().StartNewBreeding("chi", "hlr", "GEN_1_B", 4)); }},
    {"FeedForBreedingOfId", [](Farm& farm) { return farm.Try(farm.Ask().FeedForBreedingOfId(farm.Breed())); }},
    {"BreedingFeedAcknowledgement",
     [](Farm& farm) {
         const int egg = farm.Breed();
         for (int day = 0; day < 28; ++day) {
             farm.Get(farm.Ask().FeedForBreedingOfId(egg));
             farm.server.AdvanceTime(24h);
         }
         return farm.Try(farm.Ask().BreedingFeedAcknowledgement(egg));
     }},

    // Farm
    {"GetFarmDetails",
     [](Farm& farm) { return farm.Try(farm.Ask().GetFarmDetails(farm.Get(farm.Ask().GetFarm()).id)); }},
    {"SeedLandCrop",
     [](Farm& farm) {
         const int land = farm.Get(farm.Ask().CreateObjPosition(2, placed)).id;
         return farm.Try(farm.Ask().SeedLandCrop("cos", land, "ocl"));
     }},
    {"WaterLandCrop", [](Farm& farm) { return farm.Try(farm.Ask().WaterLandCrop(farm.Sow())); }},
    {"HarvestLandCrop",
     [](Farm& farm) {
         const int crop = farm.Sow();
         farm.Get(farm.Ask().WaterLandCrop(crop));
         farm.server.AdvanceTime(3h);
         return farm.Try(farm.Ask().HarvestLandCrop(crop));
     }},
    {"WaterTreeCrop", [](Farm& farm) { return farm.Try(farm.Ask().WaterTreeCrop(farm.PlantTree(), "at")); }},
    {"HarvestTreeCrop",
     [](Farm& farm) {
         const int crop = farm.Get(farm.Ask().WaterTreeCrop(farm.PlantTree(), "at")).id;
         farm.server.AdvanceTime(13h);
         return farm.Try(farm.Ask().HarvestTreeCrop(crop));
     }},
    {"AnimalFeeding",
     [](Farm& farm) {
         farm.server.AdvanceTime(25h);
         return farm.Try(farm.Ask().AnimalFeeding(2));
     }},
    {"SetAnimalFeedPause", [](Farm& farm) { return farm.Try(farm.Ask().SetAnimalFeedPause("bsh", 1)); }},
    {"StartAnimalHealthRestore", [](Farm& farm) { return farm.Try(farm.Ask().StartAnimalHealthRestore("spky", 1)); }},

    // Games
    {"PostFishingScoreData",
     [](Farm& farm) {
         const int row = farm.Get(farm.Ask().PostMinigameInitScore("bait"));
         const int round = farm.Get(farm.Ask().GetFishingLeaderBoardData(10)).bait.tournament.id;
         return farm.Try(farm.Ask().PostFishingScoreData({}, "120", row, round));
     }},
    {"PostWhackAMoleScoreData",
     [](Farm& farm) {
         const int row = farm.Get(farm.Ask().PostMinigameInitScore("wam"));
         return farm.Try(farm.Ask().PostWhackAMoleScoreData("20", "95", row, 1));
     }},
    {"BuyMinigameCooldown",
     [](Farm& farm) {
         while (farm.Try(farm.Ask().PostMinigameInitScore("wam")).success) {
         }
         return farm.Try(farm.Ask().BuyMinigameCooldown("wam"));
     }},
    {"CheckFishingTourCode", [](Farm& farm) { return farm.Try(farm.Ask().CheckFishingTourCode("LARK42")); }},
    {"GetFishingTourValidity",
     [](Farm& farm) {
         const int round = farm.Get(farm.Ask().GetFishingTourList()).tournamentList.at(0).id;
         return farm.Try(farm.Ask().GetFishingTourValidity(std::to_string(round)));
     }},
    {"GetSpinWheelResult",
     [](Farm& farm) {
         const int spin = farm.Get(farm.Ask().GetSpinWheelAssets()).historyId;
         return farm.Try(farm.Ask().GetSpinWheelResult(std::to_string(spin)));
     }},
    {"BuySpinWheel", [](Farm& farm) { return farm.Try(farm.Ask().BuySpinWheel()); }},
    {"PostClaimMysteryBox", [](Farm& farm) { return farm.Try(farm.Ask().PostClaimMysteryBox(1, "egg")); }},
};

TEST_F(EveryOperationTest, SendsWhatItsRowSaysAndSucceeds) {
    CapturedLog log;
    for (const EndpointRow& row : AllRows()) {
        SCOPED_TRACE(row.operation);
        SignIn();
        server.ForgetRequests();
        Seen seen = Wait(row.ask(*requests()));
        const localserver::RecordedRequest sent = server.Requests().at(0);
        ExpectRequest({sent.verb, sent.path, "", sent.headers, sent.body}, row, SessionToken());

        if (!seen.success) {
            EXPECT_NE(seen.statusMessage, "") << "a refusal gives a reason";
            seen = DoWhatIsPossible(row);
        }
        EXPECT_TRUE(seen.success) << seen.statusMessage;
        if (*row.text) EXPECT_EQ(seen.statusMessage, row.text);
        EXPECT_EQ(seen.result.IsNull(), !*row.result);
        EXPECT_THAT(log.Take(), testing::Each(Not(testing::HasSubstr("cannot be read"))));
    }
    EXPECT_EQ(Get(requests()->GetLaunchData()).settings.mill_fee_currency, "hvx");
}

}  // namespace
}  // namespace harvale
