#include "session/signin/HV_Authenticator.h"

#include "core/FadeInOutScript.h"
#include "core/PopupPanel.h"
#include "core/constants/StoredSettingsConst.h"
#include "core/ports/Features.h"
#include "engine/base/Clock.h"
#include "engine/host/Services.h"
#include "engine/storage/SettingsStore.h"
#include "engine/text/Numbers.h"
#include "engine/text/Text.h"
#include "engine/ui/Clipboard.h"
#include "engine/ui/Spinner.h"
#include "server/HV_Api.h"
#include "server/HV_Requests.h"
#include "server/Session.h"
#include "server/records/Account.h"
#include "session/AppVersion.h"
#include "session/LoadGameData.h"
#include "session/SessionEvents.h"

namespace harvale {
namespace {

constexpr int loadingScene = 1;

}  // namespace

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(HV_Authenticator, Component, (SendToEngine, ChangeApiDomain), transitionTime,
                                      appVersionTxt, loadingPanel, buttons, regScrollView, initLoadImage, NUXSCROLL,
                                      fadeAnim)

void HV_Authenticator::OnStart() {
    if (Services::Options().IsOnPhone())
        GetComponent<Canvas>()->match = PopupPanel::instance()->GetComponent<Canvas>()->match = 0.5F;
    if (NUXSCROLL) NUXSCROLL->SetActive(Services::Settings().GetInteger(StoredSettingsConst::NUX_SCROLL) == 0);
    appVersionTxt->SetText("Version " + LoadGameData::GetVersionBuildNumber());
    Run(LoadAppUpdateData());
    AutoLogin();
}

// --- Version check and stored session --------------------------------------------------------------------------------

std::shared_ptr<const AppUpdateData> HV_Authenticator::GetAppUpdateData() {
    if (!appUpdateData) Run(LoadAppUpdateData());
    return appUpdateData;
}

Task<> HV_Authenticator::LoadAppUpdateData() {
    const std::optional<int> version = AppVersionNumber();
    if (!version) co_return;
    const auto reply = co_await HV_Requests::instance()->GetAppUpdateData("android", *version);
    if (!reply.success || !reply.result || !HasObject()) co_return;
    if (initLoadImage) initLoadImage->SetActive(false);
    appUpdateData = std::make_shared<AppUpdateData>(*reply.result);
    appUpdatePort.checkForAppUpdate(*appUpdateData);
}

void HV_Authenticator::AutoLogin() {
    SettingsStore& settings = Services::Settings();
    if (SessionToken().empty() || !settings.Has(UID_KEY) || !settings.Has(StoredSettingsConst::PLAYER_ID)) {
        return ShowPages();
    }
    onSignIn->Raise("", settings.GetText(UID_KEY));
    const bool hasSeenIntro = settings.GetInteger(StoredSettingsConst::GAME_INTRO) != 0 &&
                              settings.GetInteger(StoredSettingsConst::GAME_INTRO_WELCOME_BACK) != 0;
    if (settings.GetInteger(StoredSettingsConst::PLAYER_ONBOARDING_LEVEL) == 5 && !hasSeenIntro) {
        settings.SetInteger(StoredSettingsConst::GAME_INTRO, 1);
        settings.SetInteger(StoredSettingsConst::GAME_INTRO_WELCOME_BACK, 1);
        settings.Save();
    }
    LoadLoadingScene(true);
}

/// Removes the opening picture, which covers the pages.
void HV_Authenticator::ShowPages() {
    if (FadeInOutScript::exists()) FadeInOutScript::instance()->CloseAnimation();
    if (std::exchange(*hasSessionExpired, false)) ShowMessage("Your session is expired. Please login again.");
}

void HV_Authenticator::SendToEngine(std::string message) {
    if (message.empty()) return ShowPages();
    const JsonValue login = JsonValue::Parse(message).value_or(JsonValue());
    const std::string token = login["token"].Text();
    if (login.Find("token") && token.empty()) return ShowPages();
    const std::optional<int> playerId = ParseInteger(login["playerId"].Text());
    if (token.empty() || !login.Find("userId") || !playerId) {
        return Log::Warning("A login message without token, userId and playerId was ignored");
    }
    SettingsStore& settings = Services::Settings();
    if (token != settings.GetText(TOKEN_KEY)) settings.DeleteAll();
    settings.SetText(TOKEN_KEY, token);
    settings.SetText(UID_KEY, login["userId"].Text());
    settings.SetInteger(StoredSettingsConst::PLAYER_ID, *playerId);
    settings.SetInteger(StoredSettingsConst::GAME_INTRO_WELCOME_BACK, 1);
    settings.SetInteger(StoredSettingsConst::GAME_INTRO, 1);
    settings.Save();
    LoadLoadingScene(true);
}

void HV_Authenticator::ChangeApiDomain(int pdt) {
    HV_Api::ChangeDomain(pdt);
}

void HV_Authenticator::StoreSession(const HV_Auth& session, bool isNewPlayer) {
    SettingsStore& settings = Services::Settings();
    settings.DeleteAll();
    settings.SetText(TOKEN_KEY, session.jwt_token);
    settings.SetText(UID_KEY, session.uid);
    settings.SetInteger(StoredSettingsConst::PLAYER_ID, session.id);
    settings.SetInteger(StoredSettingsConst::NUX_SCROLL, 1);
    // New players get the whole introduction, all others are welcomed back.
    settings.SetInteger(StoredSettingsConst::GAME_INTRO, isNewPlayer ? 0 : 1);
    if (!isNewPlayer) settings.SetInteger(StoredSettingsConst::GAME_INTRO_WELCOME_BACK, 0);
    settings.Save();
}

/// Keeps the page covered until the game opens: a second tap would sign in again.
void HV_Authenticator::Enter(const HV_Auth& session) {
    onTheWay.emplace(loadingPanel);
    // Keeps a loading sign that doesn't show yet from flashing up just before the title picture.
    if (const auto sign = loadingPanel->GetComponentInChildren<ShownLate>(true)) sign->SetEnabled(false);
    LoadLoadingScene(false);
    onSignIn->Raise(session.email, session.uid);
}

// --- What the forms share --------------------------------------------------------------------------------------------

void HV_Authenticator::OnTry(Button& button, std::function<void()> send) {
    button.onClick.Add([send = std::move(send)] {
        if (PopupPanel::exists()) PopupPanel::instance()->LetGo();
        send();
    });
}

HV_Authenticator::Busy::Busy() : page(instance()), cover(page->loadingPanel) {
    page->ToggleAllButtons(false);
}

HV_Authenticator::Busy::~Busy() {
    if (page) page->ToggleAllButtons(!page->onTheWay);
}

void HV_Authenticator::ToggleAllButtons(bool usable) {
    for (const Ref<Button>& button : buttons) button->SetInteractable(usable);
}

void HV_Authenticator::ShowMessage(const std::string& text) {
    if (PopupPanel::exists()) PopupPanel::instance()->ShowAuthenticatorPopup(text);
}

/// Shows the server's message without what stands before its last colon, such as "Login: " in "Login: wrong password".
void HV_Authenticator::ShowFailure(const Response& reply) {
    // A success without a session ends here, too: its own text would greet the player.
    const std::string text = reply.success ? "" : reply.statusMessage;
    const std::string shown = text.substr(text.rfind(':') + 1);
    ShowMessage(Trim(shown).empty() ? Response::notReachable : shown);
}

Routine HV_Authenticator::AfterFadeOut(Ref<GameObject> sheet, std::function<void()> call) {
    const Ref<CanvasGroup> group = sheet->GetComponent<CanvasGroup>();
    while (group->Remains() > 0) co_await EndOfFrame();
    if (!sheet->IsActiveSelf()) call();
}

/// Counts in real time, so that it goes on while the player looks for the mail in another app.
Routine HV_Authenticator::CountDown(Ref<Text> shown, std::function<void()> onEnd) {
    const double end = Clock::Get().RealSeconds() + 120;
    for (int left = 119; left >= 0; left = std::min(left - 1, int(end - Clock::Get().RealSeconds()))) {
        shown->SetText(FormatNumber(left, "00") + "s");
        co_await RealSeconds(1);
    }
    onEnd();
}

void HV_Authenticator::VisiblePassword(InputField& field, Button& eye) {
    eye.GetComponent<Image>()->SetIcon(field.content == InputField::Content::Password ? "eye" : "eyeClosed");
    // An eye that is pressed by Space keeps the focus: the password would get the key's blank.
    if (Control::Focused() != &eye) field.Focus();
}

void HV_Authenticator::PasteInto(InputField& field) {
    const std::string copied(Trim(Clipboard::Read()));
    if (copied.empty()) return;
    field.SetPlaceholder(copied);
    field.SetText(copied);
}

// --- Pages -----------------------------------------------------------------------------------------------------------

void HV_Authenticator::RequestNavigateRegPage(float pageId) {
    RestartRoutine(pageSlide, NavigateRegPage(pageId));
}

Routine HV_Authenticator::NavigateRegPage(float pageId) {
    // The sign-in page fills the view; its neighbours stand one width beside it.
    const Vec2 wantedMin(1 - 2 * pageId, 0), wantedMax(2 - 2 * pageId, 1);
    for (float t = 0.1F;; t += 0.1F) {
        const float step = SmoothStep01(t);
        regScrollView->SetAnchors(glm::mix(regScrollView->AnchorMin(), wantedMin, step),
                                  glm::mix(regScrollView->AnchorMax(), wantedMax, step));
        regScrollView->SetOffsetMin(Vec2(0));
        regScrollView->SetOffsetMax(Vec2(0));
        co_await EndOfFrame();
        if (step >= 1) break;
    }
}

// --- On to the game --------------------------------------------------------------------------------------------------

void HV_Authenticator::LoadLoadingScene(bool isAutoLogin) {
    StartRoutine(LeaveScene(isAutoLogin));
}

Routine HV_Authenticator::LeaveScene(bool isAutoLogin) {
    if (!isAutoLogin) {
        if (FadeInOutScript::exists()) FadeInOutScript::instance()->OpenAnimation();
        if (fadeAnim) fadeAnim->SetTrigger("Start");
        co_await Seconds(transitionTime);
    }
    Services::Settings().SetInteger(StoredSettingsConst::ALREADY_LOGIN, isAutoLogin ? 1 : 0);
    Services::Settings().Save();
    co_await Seconds(1.5);
    World::Get().LoadSceneInBackground(loadingScene);
}

}  // namespace harvale
