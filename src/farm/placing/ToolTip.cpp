#include "farm/placing/ToolTip.h"

#include "core/PopupPanel.h"
#include "engine/base/Clock.h"
#include "engine/host/Services.h"
#include "engine/storage/SettingsStore.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ToolTip, Component, holder, content)

void ToolTip::showToolTip(const std::string& text, double seconds) {
    if (!holder || !content) return;
    if (PopupPanel::exists() && PopupPanel::instance()->isPopupVisible()) PopupPanel::instance()->Close();
    content->SetText(text);
    secondsLeft = seconds;
}

void ToolTip::showHintOnce(const char* setting, const std::string& hint) {
    SettingsStore& settings = Services::Settings();
    if (settings.GetInteger(setting) != 0) return;
    settings.SetInteger(setting, 1);
    settings.Save();
    if (!hint.empty()) showToolTip(hint, 4);
}

/// Hides the line while a toast covers it.
void ToolTip::OnLateFrame() {
    if (!holder) return;
    holder->SetActive(secondsLeft > 0 && !PopupPanel::IsToastShown());
    secondsLeft -= Clock::Get().FrameSeconds();
}

}  // namespace harvale
