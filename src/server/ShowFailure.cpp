#include "server/ShowFailure.h"

#include "core/PopupPanel.h"

namespace harvale {

void ShowFailure(const Response& reply) {
    PopupPanel::ShowToast(reply.statusMessage, PopupMessageType::FAILURE);
}

void ShowFailure(const std::string& about, const Response& reply) {
    if (reply.statusMessage.empty()) return;
    PopupPanel::ShowToast(about + "::\n " + reply.statusMessage, PopupMessageType::FAILURE);
}

void ShowFailure(const Response& reply, const std::string& otherwise) {
    if (!reply.isLoggedIn) return;
    PopupPanel::ShowToast(reply.statusMessage.empty() ? otherwise : reply.statusMessage, PopupMessageType::FAILURE);
}

}  // namespace harvale
