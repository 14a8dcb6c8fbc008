#include "notify_analytics/prompts/CustomNotificationPanel.h"

#include <algorithm>
#include <array>

#include "core/ImageLoadHelper.h"
#include "core/WebView.h"
#include "core/constants/StoredSettingsConst.h"
#include "core/ports/ShownFarm.h"
#include "engine/host/Services.h"
#include "engine/paint/Picture.h"
#include "engine/storage/SettingsStore.h"
#include "engine/ui/Layout.h"
#include "server/records/LaunchData.h"
#include "session/AllAssetsData.h"
#include "session/prompts/PlayerFree.h"

namespace harvale {
namespace {

constexpr double secondsBetweenTries = 2, secondsUntilTapCloses = 2;
constexpr int secondsOfPause = 3;

}  // namespace

HARVALE_DEFINE_COMPONENT(CustomNotificationPanel, Panel, image, heading, subHeading, buttons, button1, button2,
                         posterSize, posterPadding)

/// Prepares the notice, unless this is the practice farm, which belongs to the tutorial.
void CustomNotificationPanel::OnStart() {
    if (!AllAssetsData::exists() || shownFarm == FarmType::ROSE_FARM) return;
    const Maybe<CustomNotification>& notice = AllAssetsData::instance()->launchData->settings.custom_notification;
    if (!notice || notice->enabled != 1) return;
    const std::string countKey = CustomNotificationConst::NOTIFICATION_DISPLAY_COUNT + std::to_string(notice->id);
    if (Services::Settings().GetInteger(countKey) >= notice->displayCount) return;
    if (ShowLayout(*notice)) StartRoutine(Reveal(notice->revealTime, countKey));
}

// --- What it looks like ----------------------------------------------------------------------------------------------

bool CustomNotificationPanel::ShowLayout(const CustomNotification& notice) {
    const CustomNotificationType& type = notice.type;
    const std::array switches{type.image, type.headerImage, type.headerImageBtn, type.headerSubImgBtn};
    const auto layout = std::ranges::find(switches, 1) - switches.begin();
    if (layout == std::ssize(switches)) return false;
    ImageLoadHelper::LoadImage(notice.image, image, 0, true);
    isPoster = layout == 0;
    heading->SetText(notice.heading);
    subHeading->SetText(notice.subHeading);
    heading->object().SetActive(layout > 0);
    subHeading->object().SetActive(layout == 3);
    buttons->SetActive(layout > 1);
    SetButton(button1, notice.btnText1, [page = notice.webUrl] { WebView::instance()->OpenWebView("Harvale", page); });
    SetButton(button2, notice.btnTxt2, [this] { Close(); });
    return true;
}

/// Fits the card to the picture of a notice without texts or buttons: the words in the picture must be legible.
void CustomNotificationPanel::OnLateFrame() {
    const std::shared_ptr<const Picture> poster = isPoster ? image->picture() : nullptr;
    if (!poster) return;
    const Vec2 scale = posterSize / poster->Size(), size = poster->Size() * std::min(scale.x, scale.y);
    image->object().parent()->rect()->SetSize(size);
    frame->GetComponent<LineLayout>()->padding = posterPadding + Vec4(0, 0, 0, size.y);
}

void CustomNotificationPanel::SetButton(const Ref<Button>& button, const std::string& words,
                                        std::function<void()> action) {
    button->object().SetActive(!words.empty());
    button->SetCaption(words);
    button->onClick.Add(std::move(action));
}

// --- When it shows ---------------------------------------------------------------------------------------------------

/// Waits until the player has been idle for 3 s: right after closing a panel he is on his way to something else. In the
/// notice's first 2 s, a tap beside its buttons doesn't close it: such a tap may be meant for the farm.
Routine CustomNotificationPanel::Reveal(int minutes, std::string countKey) {
    closeBtn->SetInteractable(false);
    co_await Seconds(minutes * 60.0);
    while (!IsPlayerFree() || !IsPlayerIdle(secondsOfPause)) co_await Seconds(secondsBetweenTries);
    SettingsStore& settings = Services::Settings();
    settings.SetInteger(countKey, settings.GetInteger(countKey) + 1);
    settings.Save();
    Open();
    co_await Seconds(secondsUntilTapCloses);
    closeBtn->SetInteractable(true);
}

}  // namespace harvale
