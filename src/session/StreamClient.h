#pragma once
/// A WebSocket to one of the exchange's streams, open as long as its scene lasts: "Funds" in
/// `scenes/session/Funds.json` has one for prices and one for balances. When the connection breaks or is refused, it is
/// opened again, after 1 s at first and 30 s at most.

#include <memory>
#include <string>

#include "engine/net/WebSocket.h"
#include "engine/scene/Component.h"

namespace harvale {

class StreamClient : public Component {
    HARVALE_COMPONENT(StreamClient)
public:
    static constexpr std::string_view PRICES = "global.tickersapp", BALANCES = "balance";

    std::string stream;  ///< `PRICES` or `BALANCES`

    /// Connects, or connects anew. Does nothing without a session.
    void ConnectManual();

protected:
    void OnStart() override { ConnectManual(); }
    void OnFrame() override;

private:
    void TryAgainLater();

    std::unique_ptr<WebSocket> socket;
    double pause = 1;  // seconds before the next try
};

}  // namespace harvale
