#pragma once
/// Copies texts such as wallet addresses, and says so.

#include <string>

namespace harvale {

struct CopyToClipboard {
    /// Confirmed by a toast, or by the message strip when `shwMsg` or when the scene has no popup service.
    static void CopyText(const std::string& textToCopy, bool shwMsg);
};

}  // namespace harvale
