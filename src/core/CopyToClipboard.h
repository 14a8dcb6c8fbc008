#pragma once
/// Copies texts such as wallet addresses to the clipboard, and tells the player so.

#include <string>

namespace harvale {

struct CopyToClipboard {
    /// Confirms the copy by a toast. Uses `ShowMessage` instead if `shwMsg` is set or the scene has no `PopupPanel`.
    static void CopyText(const std::string& textToCopy, bool shwMsg);
};

}  // namespace harvale
