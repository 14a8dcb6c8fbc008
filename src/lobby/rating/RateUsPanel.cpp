#include "lobby/rating/RateUsPanel.h"

#include "core/HV_Core.h"
#include "core/HV_Timer.h"
#include "core/ImageLoadHelper.h"
#include "core/constants/StoredSettingsConst.h"
#include "core/ports/ShownFarm.h"
#include "engine/host/Services.h"
#include "engine/platform/Platform.h"
#include "engine/storage/SettingsStore.h"
#include "lobby/rating/RateUsRules.h"
#include "server/Deployment.h"
#include "server/records/LaunchData.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"
#include "session/DetailsOf.h"
#include "session/prompts/PlayerFree.h"

namespace harvale {
namespace {

constexpr double secondsUntilCheck = 2;

DateTime Today() {
    return HV_Timer::instance()->GetCurrentTime().StartOfDay();
}
DateTime Stored(const char* key) {
    return DateTime::Parse(Services::Settings().GetText(key));
}
void StoreToday(const char* key) {
    Services::Settings().SetText(key, Today().Text());
    Services::Settings().Save();
}
const RateUsConfig& Rules() {
    return AllAssetsData::instance()->launchData->settings.rateus_config;
}

}  // namespace

HARVALE_DEFINE_COMPONENT(RateUsPanel, Component, rateUsPopup, rateUsPanel, feedbackPanel, pictures, yesBtn, noBtn,
                         closeBtn, rateNowBtn, rateLaterBtn, feedbackBtn, feedbackLaterBtn)

void RateUsPanel::OnStart() {
    BindAnswers();
    if (shownFarm != FarmType::ROSE_FARM && AllAssetsData::exists()) StartRoutine(RateUsInit());
}

Routine RateUsPanel::RateUsInit() {
    co_await RealSeconds(secondsUntilCheck);
    SettingsStore& settings = Services::Settings();
    const int counter = CountVisit(settings.GetInteger(RateUsConst::RATE_US_DAYS_COUNTER),
                                   Stored(RateUsConst::RATE_US_LAST_APP_OPENED_DATE), Today());
    settings.SetInteger(RateUsConst::RATE_US_DAYS_COUNTER, counter);
    StoreToday(RateUsConst::RATE_US_LAST_APP_OPENED_DATE);
    if (counter < Rules().no_of_days_to_show_popup) co_return;
    const DateTime rated = Stored(RateUsConst::RATE_US_RATED_US_DATE);
    const DateTime later = Stored(RateUsConst::RATE_US_REMINDME_LATER_DATE);
    if (!MayAskAgain(rated, later, Today(), Rules())) co_return;
    co_await Until(IsPlayerFree);
    ShowHero();
    rateUsPopup->Open();
}

void RateUsPanel::ShowHero() {
    const std::string hero = DetailsOf(AssetIds::WATERL)->image;
    for (const Ref<Image>& picture : pictures) ImageLoadHelper::LoadImage(hero, picture, 300, true);
}

// --- Answers ---------------------------------------------------------------------------------------------------------

void RateUsPanel::BindAnswers() {
    yesBtn->onClick.Add([this] {
        rateUsPopup->Close();
        rateUsPanel->Open();
    });
    noBtn->onClick.Add([this] { ShowFeedbackPanel(); });
    rateNowBtn->onClick.Add([this] { RateNow(); });
    feedbackBtn->onClick.Add([this] { Feedback(); });
    for (const Ref<Button>& later : {Ref<Button>(closeBtn), Ref<Button>(rateLaterBtn), Ref<Button>(feedbackLaterBtn)}) {
        later->onClick.Add([this] { Later(); });
    }
}

/// Doesn't offer the feedback form if the player has opened it lately.
void RateUsPanel::ShowFeedbackPanel() {
    rateUsPopup->Close();
    const DateTime written = Stored(RateUsConst::RATE_US_FEEDBACK_DATE);
    const bool isLately = (Today() - written).Days() < Rules().feedback_cool_off_time_in_days;
    if (!isLately) feedbackPanel->Open();
}

void RateUsPanel::Later() {
    StoreToday(RateUsConst::RATE_US_REMINDME_LATER_DATE);
    for (const Ref<Panel>& page : {Ref<Panel>(rateUsPopup), Ref<Panel>(rateUsPanel), Ref<Panel>(feedbackPanel)}) {
        page->Close();
    }
}

void RateUsPanel::RateNow() {
    StoreToday(RateUsConst::RATE_US_RATED_US_DATE);
    AskForReview();
    rateUsPanel->Close();
}

void RateUsPanel::Feedback() {
    const std::string& form = Rules().feedback_form_url;
    if (!form.empty()) {
        StoreToday(RateUsConst::RATE_US_FEEDBACK_DATE);
        HV_Core::OpenLink(form);
    }
    feedbackPanel->Close();
}

/// Lets the player rate the game: on phones in a dialog inside the game, elsewhere on the store's page.
void RateUsPanel::AskForReview() {
    const Deployment& deployment = Deployment::Current();
    if (!Services::Options().IsOnPhone()) return HV_Core::OpenLink(deployment.appPage + deployment.androidPackage);
    Services::Platform().review->Request([](bool isReady) {
        if (!isReady) return;
        Services::Platform().review->Launch([](const std::string& problem) {
            if (!problem.empty()) Log::Plain("no problem with the rateus {}", problem);
        });
    });
}

}  // namespace harvale
