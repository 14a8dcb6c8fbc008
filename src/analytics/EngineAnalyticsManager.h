#pragma once
/// Starts the engine's analytics service and sends it the events of `AnalyticsManager`.
///
/// The start takes a while, and fails when the player refuses his consent. Events wait meanwhile and are sent in their
/// order; a failed start drops them and all later ones.

namespace harvale {

class EngineAnalyticsManager {
public:
    /// Starts the service. A second call does nothing.
    static void InitEngineService();
    /// How often the service has been started since the player last signed in or out.
    static int SessionCounter();
};

}  // namespace harvale
