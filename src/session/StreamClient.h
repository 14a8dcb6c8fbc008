#pragma once
/// A line to one of the exchange's streams, open as long as its scene lasts: "Funds" in `scenes/session/Funds.json` has
/// one for prices and one for balances. A line that breaks or is refused comes back, after 1 s at first and 30 s at
/// last.

#include <memory>
#include <string>

#include "engine/net/WebSocket.h"
#include "engine/scene/Component.h"

namespace harvale {

class StreamClient : public Component {
    HARVALE_COMPONENT(StreamClient)
public:
    static constexpr std::string_view PRICES = "global.tickersapp", BALANCES = "balance";

    std::string stream;  ///< one of these

    /// Opens the line, in place of the one that is there. Without a session nothing happens.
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
