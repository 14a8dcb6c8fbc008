#include "core/CopyToClipboard.h"

#include "core/AudioManager.h"
#include "core/PopupPanel.h"
#include "core/ShowMessage.h"
#include "engine/ui/Clipboard.h"

namespace harvale {

void CopyToClipboard::CopyText(const std::string& textToCopy, bool shwMsg) {
    constexpr const char* confirmation = "Copied to clipboard";
    Clipboard::Write(textToCopy);
    if (AudioManager::exists()) AudioManager::instance()->Play("pop", 1);
    if (PopupPanel::exists() && !shwMsg) {
        PopupPanel::ShowToast(confirmation, PopupMessageType::SUCCESS);
        return;
    }
    if (const Ref<ShowMessage> strip = ShowMessage::instance()) strip->SetMessage(confirmation);
}

}  // namespace harvale
