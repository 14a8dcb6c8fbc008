#include "session/StreamClient.h"

#include "server/HV_Api.h"
#include "server/Session.h"
#include "session/Balance.h"
#include "session/MyFundsData.h"

namespace harvale {
namespace {

constexpr double shortestPause = 1, longestPause = 30;

/// Routes a message by its content, not by its stream. Don't log messages: they may hold the player's balances.
void Take(const std::string& message) {
    if (message.find(StreamClient::PRICES) == std::string::npos) return Balance::BalanceUpdate(message);
    if (MyFundsData::exists()) MyFundsData::instance()->UpdateTickers(message);
}

}  // namespace

HARVALE_DEFINE_COMPONENT(StreamClient, Component, stream)

void StreamClient::ConnectManual() {
    const std::string token = SessionToken();
    if (token.empty()) return;
    const WebSocket::Handlers handlers{
        .onOpen = [this] { pause = shortestPause; },
        .onText = Take,
        .onClose = [this] { TryAgainLater(); },
    };
    socket = std::make_unique<WebSocket>(HV_Api::streamUrl(stream, token), handlers);
}

void StreamClient::OnFrame() {
    if (socket) socket->Poll();
}

void StreamClient::TryAgainLater() {
    CallLater(pause, [this] { ConnectManual(); });
    pause = std::min(pause * 2, longestPause);
}

}  // namespace harvale
