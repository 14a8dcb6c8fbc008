#include "server/ShowFailure.h"

#include "core/PopupPanel.h"

namespace harvale {

void ShowFailure(const Response& reply) {
    if (PopupPanel::exists()) PopupPanel::instance()->SetMessage(reply.statusMessage, PopupMessageType::FAILURE);
}

}  // namespace harvale
