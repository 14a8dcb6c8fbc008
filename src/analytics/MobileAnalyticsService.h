#pragma once
/// Short events for the analytics service of phones, and the link that has brought the player here.
///
///     MobileAnalyticsService::instance()->LogPlayerEvent(AnalyticsConst::JOIN_GROUP);
///     if (MobileAnalyticsService::instance()->isOpenJobPanel()) MiningAvatarStatus::instance()->Open();
///
/// The service exists from the first scene on. A link waits until the player has followed it, also when his session
/// expires. When he signs out himself, only a link to fishing stays. While a link waits, the farm shows no intro, no
/// new level, and no tour about jobs or weeds.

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

    /// Sends an event with one parameter, `eventAction`, whose value is `data`; with none when `eventAction` is "".
    /// Drops the event while the service is unavailable.
    void LogEvent(const std::string& eventCategory, const std::string& eventAction = "", const JsonValue& data = "");
    /// Sends an event in its usual form: `eventAction` is the player's id.
    void LogPlayerEvent(const std::string& eventCategory, const JsonValue& data = "");
    void UserProperty(const std::string& name, const std::string& property);

    // --- The link. A new one replaces the old one; an invalid one is ignored ---

    void OnDeepLinkActivated(const std::string& deepLink);
    /// Takes a link as JSON text. The system around the game calls this by name.
    void SendToEngine(std::string message);
    Event<> dynamicLinkReceivedAction;

    bool isDynamicLinkReceived() const { return dynamicLinkReceived; }
    bool isJob() const { return Is(IncomingLink::Kind::Job); }
    bool isTournament() const { return Is(IncomingLink::Kind::Tournament); }
    bool isFishing() const { return Is(IncomingLink::Kind::Fishing); }

    std::string jobId() const { return isJob() ? link->value : ""; }  ///< "812_public"
    /// True when the job board must open for the link.
    bool isOpenJobPanel() const { return openJobPanel; }
    std::string dynamicLinkDataTournament() const { return isTournament() ? link->value : ""; }  ///< "TX41_77"
    std::string tournamentId() const { return isTournament() ? link->FirstPart() : ""; }         ///< "TX41"
    std::string playerId() const { return isTournament() ? link->SecondPart() : ""; }            ///< "77"

    /// Forgets a link to a job. Lets prompts on the farm show again, unless another link waits or the tutorial isn't
    /// complete. Call when the player has answered the job's offer, goes to the map or returns to his farm.
    void Served();
    /// Call when the player signs out himself. Keeps a link to the lake, which the next player can follow, too.
    void Forget();

    // Each resets one part of the link's state. The last one lets prompts on the farm show again.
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
