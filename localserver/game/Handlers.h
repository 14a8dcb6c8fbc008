#pragma once
/// The functions behind the endpoint table, with a namespace for each family.

#include "localserver/game/Call.h"

namespace localserver {

namespace accounts {  // Sign-in and account
HttpReply SignIn(Call& call);
HttpReply SignInWithCode(Call& call);
HttpReply SendSignInCode(Call& call);
HttpReply SignUp(Call& call);
HttpReply SignUpWithCode(Call& call);
HttpReply ForgotPassword(Call& call);
HttpReply SignOut(Call& call);
HttpReply GetVersion(Call& call);
HttpReply GetProfile(Call& call);
HttpReply UpdateProfile(Call& call);
HttpReply GetSettings(Call& call);
HttpReply UpdateSetting(Call& call);
HttpReply CheckPassword(Call& call);
HttpReply SendRemovalCode(Call& call);
HttpReply RemoveAccount(Call& call);
HttpReply SendVerifyMail(Call& call);
HttpReply GetAuthenticatorSecret(Call& call);
HttpReply EnableAuthenticator(Call& call);
HttpReply DisableAuthenticator(Call& call);
HttpReply GetIdentityCheck(Call& call);
HttpReply LogDevice(Call& call);
HttpReply UpdatePushDevice(Call& call);
HttpReply GetFeatures(Call& call);
HttpReply GetReferrals(Call& call);
HttpReply RemindReferral(Call& call);
HttpReply GetActivityCount(Call& call);
HttpReply ReportLevel(Call& call);
HttpReply GetLevels(Call& call);
HttpReply GetExperienceLeaders(Call& call);
HttpReply GetExperienceRules(Call& call);
}  // namespace accounts

namespace world {  // What is the same for everybody
HttpReply GetLaunchData(Call& call);
HttpReply GetCountries(Call& call);
HttpReply GetCities(Call& call);
HttpReply GetNews(Call& call);
HttpReply GetTaskTexts(Call& call);
HttpReply GetTutorials(Call& call);
}  // namespace world

namespace farm {  // Farm and its layout
HttpReply GetFarm(Call& call);
HttpReply CreateFarm(Call& call);
HttpReply UpdateFarm(Call& call);
HttpReply SearchByPlace(Call& call);
HttpReply SearchByCode(Call& call);
HttpReply GetDetails(Call& call);
HttpReply SetName(Call& call);
HttpReply GetBalances(Call& call);
HttpReply GetObjectKinds(Call& call);
HttpReply GetPositions(Call& call);
HttpReply CreatePosition(Call& call);
HttpReply UpdatePosition(Call& call);
HttpReply UpdateAllPositions(Call& call);
HttpReply RemovePosition(Call& call);
}  // namespace farm

namespace crops {  // Crops
HttpReply GetLandCrops(Call& call);
HttpReply GetTreeCrops(Call& call);
HttpReply SowLand(Call& call);
HttpReply WaterLand(Call& call);
HttpReply HarvestLand(Call& call);
HttpReply WaterTree(Call& call);
HttpReply HarvestTree(Call& call);
}  // namespace crops

namespace animals {  // Animals
HttpReply GetSheds(Call& call);
HttpReply GetHealths(Call& call);
HttpReply GetFeedings(Call& call);
HttpReply FeedShed(Call& call);
HttpReply GetFeedPauses(Call& call);
HttpReply SetFeedPause(Call& call);
HttpReply GetHealthOffers(Call& call);
HttpReply RestoreHealth(Call& call);
HttpReply GetHealthHistory(Call& call);
}  // namespace animals

namespace storage {  // Water and power producers, weeds
HttpReply GetStorages(Call& call);
HttpReply Collect(Call& call);
HttpReply GetWeeds(Call& call);
HttpReply ClearWeed(Call& call);
}  // namespace storage

namespace mills {  // Feed mills and crafting
HttpReply GetMills(Call& call);
HttpReply StartGrinding(Call& call);
HttpReply GetGrindings(Call& call);
HttpReply GetEnergyRecipe(Call& call);
HttpReply CraftEnergy(Call& call);
HttpReply CraftBreedFeed(Call& call);
}  // namespace mills

namespace markets {  // Catalogue, store and exchange
HttpReply GetAssets(Call& call);
HttpReply GetPacks(Call& call);
HttpReply GetStore(Call& call);
HttpReply GetOldPortfolio(Call& call);
HttpReply GetTickers(Call& call);
HttpReply GetMarkets(Call& call);
HttpReply GetCurrencies(Call& call);
HttpReply GetTrades(Call& call);
}  // namespace markets

namespace wallet {  // Wallet
HttpReply GetDepositAddress(Call& call);
HttpReply GetDeposits(Call& call);
HttpReply GetWithdrawals(Call& call);
HttpReply Withdraw(Call& call);
HttpReply GetBeneficiaries(Call& call);
HttpReply AddBeneficiary(Call& call);
HttpReply ActivateBeneficiary(Call& call);
HttpReply RemoveBeneficiary(Call& call);
HttpReply CheckEthereumAddress(Call& call);
HttpReply CheckTronAddress(Call& call);
}  // namespace wallet

namespace mining {  // Token conversion and mining
HttpReply GetProAssets(Call& call);
HttpReply GetExtracts(Call& call);
HttpReply ConvertExtract(Call& call);
HttpReply StartProMining(Call& call);
HttpReply GetProMinings(Call& call);
HttpReply CollectProAsset(Call& call);
HttpReply GetTokenGoods(Call& call);
HttpReply StartTokenMining(Call& call);
HttpReply GetTokenMinings(Call& call);
HttpReply CollectToken(Call& call);
}  // namespace mining

namespace jobs {  // Asset mining in stages, and jobs
HttpReply GetMineableAssets(Call& call);
HttpReply StartMining(Call& call);
HttpReply GetMiningsInProgress(Call& call);
HttpReply GetMinings(Call& call);
HttpReply CollectAsset(Call& call);
HttpReply StartOwnStage(Call& call);
HttpReply PostJob(Call& call);
HttpReply CancelJob(Call& call);
HttpReply AcceptJob(Call& call);
HttpReply ReportStage(Call& call);
HttpReply GetMinerStatus(Call& call);
HttpReply GetJobs(Call& call);
HttpReply GetJobHistory(Call& call);
HttpReply GetHiringHistory(Call& call);
}  // namespace jobs

namespace heroes {  // Superheroes and breeding
HttpReply GetRooms(Call& call);
HttpReply MoveIn(Call& call);
HttpReply MoveOut(Call& call);
HttpReply GetBreedFeedAmounts(Call& call);
HttpReply GetBreedings(Call& call);
HttpReply StartBreeding(Call& call);
HttpReply GetBreedingFeedings(Call& call);
HttpReply FeedBreeding(Call& call);
HttpReply AcknowledgeBreeding(Call& call);
}  // namespace heroes

namespace games {  // Mini-games, tournaments and rewards
HttpReply OpenScore(Call& call);
HttpReply PostFishingScore(Call& call);
HttpReply PostSeedDropScore(Call& call);
HttpReply PostMoleScore(Call& call);
HttpReply GetFishingLeaders(Call& call);
HttpReply GetSeedDropLeaders(Call& call);
HttpReply GetMoleLeaders(Call& call);
HttpReply GetFishingHistory(Call& call);
HttpReply GetCooldowns(Call& call);
HttpReply BuyCooldown(Call& call);
HttpReply GetSpeedTournament(Call& call);
HttpReply GetTournaments(Call& call);
HttpReply JoinTournament(Call& call);
HttpReply CheckTournament(Call& call);
HttpReply GetTournamentLeaders(Call& call);
HttpReply GetWheel(Call& call);
HttpReply SpinWheel(Call& call);
HttpReply BuySpin(Call& call);
HttpReply GetQuests(Call& call);
HttpReply ClaimQuest(Call& call);
HttpReply GetMysteryBoxes(Call& call);
HttpReply OpenMysteryBox(Call& call);
}  // namespace games
}  // namespace localserver
