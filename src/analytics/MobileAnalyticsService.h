#pragma once
/// Short events for the analytics service of phones, and the link that has brought the player here.
///
///     MobileAnalyticsService::instance()->LogPlayerEvent(AnalyticsConst::JOIN_GROUP);
///     if (MobileAnalyticsService::instance()->isJob()) board->ShowJob(MobileAnalyticsService::instance()->jobId());
///
/// It is there from the first scene on. A link waits until it is served or the player signs out himself: a session that
/// has expired leaves it to the next one. While a link waits, prompts on the farm keep quiet.

#include <optional>
#include <string>

#include "analytics/IncomingLink.h"
#include "engine/base/Event.h"
#include "engine/scene/Singletons.h"

namespace harvale {

class MobileAnalyticsService : public Singleton<MobileAnalyticsService> {
    HARVALE_COMPONENT(MobileAnalyticsService)
public:
    // --- Events, by the names of `AnalyticsConst` ---

    /// With one parameter, named by the action, or none. Dropped while the service cannot be used.
    void LogEvent(const std::string& eventCategory, const std::string& eventAction = "", const JsonValue& data = "");
    /// The usual form: the action is the player's id.
    void LogPlayerEvent(const std::string& eventCategory, const JsonValue& data = "");
    void UserProperty(const std::string& name, const std::string& property);

    // --- The link. A new one takes the place of the one before; what asks for nothing changes nothing ---

    void OnDeepLinkActivated(const std::string& deepLink);
    /// The system around the game calls it by name, with a JSON text.
    void SendToEngine(std::string message);
    Event<> dynamicLinkReceivedAction;

    bool isDynamicLinkReceived() const { return dynamicLinkReceived; }
    bool isJob() const { return Is(IncomingLink::Kind::Job); }
    bool isTournament() const { return Is(IncomingLink::Kind::Tournament); }
    bool isFishing() const { return Is(IncomingLink::Kind::Fishing); }

    std::string jobId() const { return isJob() ? link->value : ""; }  ///< "812_public"
    /// The job board shall open for it.
    bool isOpenJobPanel() const { return openJobPanel; }
    std::string dynamicLinkDataTournament() const { return isTournament() ? link->value : ""; }  ///< "TX41_77"
    std::string tournamentId() const { return isTournament() ? link->FirstPart() : ""; }         ///< "TX41"
    std::string playerId() const { return isTournament() ? link->SecondPart() : ""; }            ///< "77"

    /// The job of the link is done with, or the player returns to his farm. The farm's prompts may speak again.
    void Served();
    /// The player signs out himself. The game itself stays open to the next one, so a link to the lake stands.
    void Forget();

    // Single parts of it. The last one lets the farm's prompts speak again.
    void ResetDeepLink();
    void JobGamePanelOpened() { openJobPanel = false; }
    void ResetTournamentData();
    void ResetFishingDynamicLink();
    void ResetDynamicLinkBool() { dynamicLinkReceived = false; }

protected:
    void OnEnable() override;

private:
    void CheckDeepLinks();
    void Follow(const std::optional<IncomingLink>& next);
    bool Is(IncomingLink::Kind kind) const { return link && link->kind == kind; }

    bool isInitDone = false;
    std::optional<IncomingLink> link;
    bool dynamicLinkReceived = false;
    bool openJobPanel = false;
};

}  // namespace harvale
