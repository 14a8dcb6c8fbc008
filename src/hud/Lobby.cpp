#include "hud/Lobby.h"

#include <array>
#include <cmath>

#include "core/HV_Core.h"
#include "core/ports/ShownFarm.h"
#include "engine/text/Numbers.h"
#include "hud/LobbyMenuPanel.h"
#include "server/Deployment.h"
#include "session/AllAssetsData.h"
#include "session/FarmInit.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(Lobby, Component,
                                      (Open, EnterLobby, GotoFarmFromLobby, OpenSupport, HideFarmNowButton,
                                       ShowFarmNowButton, RevealAllLobbyOptions, HideAllLobbyOptions),
                                      currentPlayerState, isOpened, holder, background, optionGroups, farmNowButton,
                                      lobbyMenuButton, leaderBoardBtn, reportBtn)

void Lobby::OnStart() {
    farmNowButton->onClick.Add([this] { GotoFarmFromLobby(); });
    if (lobbyMenuButton) lobbyMenuButton->onClick.Add([] { LobbyMenuPanel::instance()->Open(); });
    if (reportBtn) reportBtn->onClick.Add([this] { OpenSupport(); });
    Open();
}

// --- Farm or lobby ---------------------------------------------------------------------------------------------------

void Lobby::Open() {
    if (FarmInit::isRedirectionFromRoseFarm) return UpdatePlayerState(PlayerState::Farm);
    if (shownFarm != FarmType::PLAYER_FARM) return;
    if (!AllAssetsData::exists()) return;  // no game data: this scene is about to be left
    UpdatePlayerState(PlayerState::Lobby);
    isStale = true;
}

void Lobby::EnterLobby() {
    UpdatePlayerState(PlayerState::Lobby);
    RevealAllLobbyOptions();
    isStale = true;
}

void Lobby::GotoFarmFromLobby() {
    UpdatePlayerState(PlayerState::Farm);
    onGoneToFarm.Raise();
}

void Lobby::ShowOptions(bool isShown) {
    for (const Ref<GameObject>& group : optionGroups) group->SetActive(isShown);
    farmNowButton->object().SetActive(isShown);
}

void Lobby::OpenSupport() {
    HV_Core::OpenLink(Deployment::Current().supportSite + "support/tickets/new");
}

// --- Numbers ---------------------------------------------------------------------------------------------------------

std::string Lobby::ConvertToDecimals(double value, bool needToTrimAfterDecimals) {
    struct Unit {
        int64_t size;
        const char* letter;
    };
    static constexpr std::array units{Unit{1'000'000'000, "B"}, Unit{1'000'000, "M"}, Unit{1'000, "K"}, Unit{1, ""}};
    if (!std::isfinite(value)) value = 0;
    const Unit* unit = units.data();
    while (unit->size > 1 && value <= double(unit->size)) ++unit;
    const double scaled = value / double(unit->size);
    return (needToTrimAfterDecimals ? NumberText(Truncate(scaled)) : FormatNumber(scaled, "0.00")) + unit->letter;
}

}  // namespace harvale
