#pragma once
/// Hands an invitation to one of the apps in which players write to their friends.

#include <string>

#include "engine/ui/Graphic.h"

namespace harvale {

struct ReferralTree {
    /// `social` is "telegram", "whatsapp"...; an unknown one does nothing. Where that app is not installed, its page in
    /// the store opens.
    static void Share(const std::string& social, const std::string& text, const Ref<Image>& picture);
};

}  // namespace harvale
