#pragma once
/// Passes the events of `AnalyticsManager` on to the engine's analytics service, and starts that.
///
/// The start takes a while and may end with the player's refusal. Events that are raised meanwhile wait for it, the
/// oldest goes first; a refusal drops them and all later ones.

namespace harvale {

class EngineAnalyticsManager {
public:
    /// A second call changes nothing.
    static void InitEngineService();
    /// How often the service has been started on this device.
    static int SessionCounter();
};

}  // namespace harvale
