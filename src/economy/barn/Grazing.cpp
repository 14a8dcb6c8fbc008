#include "economy/barn/Grazing.h"

#include <fmt/format.h>

#include "core/HV_Timer.h"
#include "core/ImageLoadHelper.h"
#include "core/PanelRegistry.h"
#include "core/PopupPanel.h"
#include "core/constants/FeatureIdConst.h"
#include "core/constants/PanelNames.h"
#include "crops_animals/health/RestoreAnimalUi.h"
#include "crops_animals/sheds/ShedNeeds.h"
#include "economy/barn/GrazingRules.h"
#include "engine/text/Numbers.h"
#include "engine/text/Text.h"
#include "hud/PanelButton.h"
#include "hud/tours/Tours.h"
#include "server/HV_Requests.h"
#include "server/records/Animals.h"
#include "server/records/LaunchData.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"
#include "session/LoadGameData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(Grazing, Component, animalFeedPauseStatusHolder, animalFeedPauseStatusMsg, animalFeedPauseBtn,
                         hibernateInfoBtn, restoreHealthBtn, hibernateInfoHolder, pauseConfirmPanel, hibernateInfoTxt1,
                         hibernateInfoTxt2, hibernateInfoTxt3, hibernateInfoTxt4, pauseConfirmImg,
                         pauseConfirmHeadingTxt, pauseConfirmMsgTxt, hibernationFeeTxt, pauseConfirmYesBtn)

namespace {

constexpr const char* hibernateText = "GRAZE";
constexpr const char* confirmMessage =
    "All your {}'s will stop consuming food and producing extracts for the next {}-days. Their health will not be "
    "deducted during grazing.";
constexpr const char* waitMessage = "Wait for {} to send animals for grazing.";
constexpr const char* feedMessage = "Feed your animals to send them for grazing.";
constexpr const char* grazingPeriodText = "Animals will be in grazing for {} days.";
constexpr const char* grazingBackPeriodText = "Once back from grazing they can't be sent back for another {} days.";

std::string LinkTo(const std::string& page, const char* words) {
    return fmt::format("<link={}><color=orange><u>{}</u></color></link>", page, words);
}

}  // namespace

void Grazing::OnStart() {
    animalFeedPauseBtn->onClick.Add([this] { ConfirmPauseFeedingChanges(); });
    restoreHealthBtn->onClick.Add([this] { OpenRestorePopup(); });
    hibernateInfoBtn->onClick.Add([this] { hibernateInfoHolder->Open(); });
    pauseConfirmYesBtn->onClick.Add([this] { SendToGraze(); });
    LinkGrazingPages();
}

void Grazing::OnSecond() {
    if (animal && PanelRegistry::IsOpen(PanelNames::BARN)) SetFeedPauseStatusForAnimals();
}

void Grazing::Show(const Shared<AssetDetails>& asset) {
    animal = asset;
    pauseConfirmPanel->Close();  // its question was about the previous animal
    SetFeedPauseStatusForAnimals();
    // Opens the tour about weak animals only after the barn's own tour: two at once would cover each other.
    const char* barnTour = "InventoryOnBoarding";
    const bool isWeak = restoreHealthBtn->object().IsActiveSelf();
    if (isWeak && !Tours::IsDue(barnTour) && !Tours::IsRunning(barnTour)) Tours::Open("RestoreAnimalBarnOnboarding");
}

void Grazing::SetFeedPauseStatusForAnimals() {
    const Maybe<GrazingDays> days = GrazingDaysOf(*animal);
    const GrazingView view = days ? ViewOf(GrazingState::Of(animal->id), *days) : GrazingView();
    animalFeedPauseStatusHolder->SetActive(bool(days));
    animalFeedPauseBtn->object().SetActive(view.canGraze);
    restoreHealthBtn->object().SetActive(days && AllAssetsData::instance()->GetAssetHealth(animal->id) < lowHealth);
    if (!days) return;
    animalFeedPauseStatusMsg->SetText(view.status);
    animalFeedPauseBtn->SetCaption(hibernateText);
    animalFeedPauseBtn->SetBusy(animalsOnTheirWay.contains(animal->id));
    hibernateInfoTxt1->SetText(fmt::format(grazingPeriodText, days->out));
    hibernateInfoTxt2->SetText(fmt::format(grazingBackPeriodText, days->rest));
    hibernationFeeTxt->SetText(fmt::format("Grazing Fee = {} HVX", NumberText(GrazingFee(*animal))));
}

void Grazing::OpenRestorePopup() const {
    if (!MayUseFeature(FeatureIdConst::FEATURE_HEALTH_RESTORE)) return;
    RestoreAnimalUi::instance()->OpenFor(animal->shedId, animal->id);
}

/// Turns the words "here" and "blog" in the scene's texts into links.
void Grazing::LinkGrazingPages() const {
    if (!AllAssetsData::exists() || !AllAssetsData::instance()->launchData) return;
    const Web_view_urls& pages = AllAssetsData::instance()->launchData->settings.web_View_Urls;
    hibernateInfoTxt3->SetText(ReplaceAll(hibernateInfoTxt3->text(), "here", LinkTo(pages.hibernationFee, "here")));
    hibernateInfoTxt4->SetText(ReplaceAll(hibernateInfoTxt4->text(), "blog", LinkTo(pages.hibernationBlog, "blog")));
}

// --- Sending them out ------------------------------------------------------------------------------------------------

void Grazing::ConfirmPauseFeedingChanges() const {
    if (!MayUseFeature(FeatureIdConst::FEATURE_GRAZING)) return;
    const GrazingDays days = *GrazingDaysOf(*animal);
    const int wait = GetPauseStatusChangeWaitTime(GrazingState::Of(animal->id), days);
    if (wait > 0) return PopupPanel::ShowToast(fmt::format(waitMessage, HV_Timer::GetShortTimeInTextFromMin(wait)));
    if (!AllAssetsData::instance()->GetAnimalFeedData(animal->shedId)) return PopupPanel::ShowToast(feedMessage);
    ImageLoadHelper::LoadImage(animal->image, pauseConfirmImg, 0, true);
    pauseConfirmHeadingTxt->SetText(std::string(hibernateText) + "?");
    pauseConfirmMsgTxt->SetText(fmt::format(confirmMessage, animal->name, days.out));
    pauseConfirmPanel->Open();
}

/// Sends the animals out unless the fee has changed since the player read it: he may have got more of them meanwhile.
void Grazing::SendToGraze() {
    if (!pauseConfirmPanel->isOpened) return;  // ignores a second tap while the panel closes
    const std::string readFee = hibernationFeeTxt->text();
    SetFeedPauseStatusForAnimals();
    if (hibernationFeeTxt->text() != readFee) return PopupPanel::ShowToast("The price has changed meanwhile.");
    pauseConfirmPanel->Close();
    if (!AllAssetsData::instance()->HasEnough(AssetIds::HVX, GrazingFee(*animal)))
        return PopupPanel::ShowToast("Don't have sufficient HVX balance in your account");
    Run(UpdateAnimalFeedPause(animal->id));
}

/// Asks the server to let the animals out. If that fails, reloads the list of grazing animals, as only the reply may
/// have got lost. Keeps the animal's id: the player may choose another animal meanwhile.
Task<> Grazing::UpdateAnimalFeedPause(std::string animalId) {
    animalsOnTheirWay.insert(animalId);
    SetFeedPauseStatusForAnimals();
    const auto reply = co_await HV_Requests::instance()->SetAnimalFeedPause(animalId, 1);
    const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
    if (reply.success && reply.result && reply.result->feedPause.asset == animalId) {
        const AnimalFeedPause& pause = reply.result->feedPause;
        catalogue->UpdateIsAnimalFeedPause(animalId, pause.paused, pause.lastActionAt);
    } else if (reply.isLoggedIn) {
        co_await LoadGameData::instance()->Renew(FarmList::Grazing);
        if (GrazingState::Of(animalId).isOut) PopupPanel::HideToast();  // hides the error: the animals have left
    }
    animalsOnTheirWay.erase(animalId);
    if (HasObject()) SetFeedPauseStatusForAnimals();
}

}  // namespace harvale
