#pragma once
/// The lobby, which covers the player's own farm when he arrives. It shows what he owns and what is new, and has a
/// button to the farm. Other farms have no lobby.
///
///     if (Lobby::exists()) Listen(Lobby::instance()->onRenewed, [this] { LoadQuests(); });    // in OnStart
///
/// `LobbyController` decides what shows in the lobby and on the farm: panels don't show or hide any of it themselves.

#include <string>

#include "engine/base/Event.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/Button.h"

namespace harvale {

class Lobby : public SingletonMono<Lobby> {
    HARVALE_COMPONENT(Lobby)
public:
    enum class PlayerState { Farm, Lobby };
    PlayerState currentPlayerState = PlayerState::Farm;
    bool isOpened = false;  ///< the lobby is visible

    /// Raised when the lobby has opened, or a panel over it has closed: the parts of the lobby update themselves.
    Event<> onRenewed;
    /// Raised when the player goes to the farm by the lobby's button or by a task.
    Event<> onGoneToFarm;

    static bool IsInLobby() { return exists() && instance()->currentPlayerState == PlayerState::Lobby; }

    /// Opens the lobby, but only on the player's own farm. If he comes from the practice farm, the intro opens it at
    /// its end.
    void Open();
    void EnterLobby();
    void GotoFarmFromLobby();
    void UpdatePlayerState(PlayerState state) { currentPlayerState = state; }

    void OpenSupport();

    /// Large numbers in few characters: 1500 is "1.50K", or "1K" without decimals. Exactly 1000 has no letter yet.
    static std::string ConvertToDecimals(double value, bool needToTrimAfterDecimals);

    // --- For tutorials ---

    void HideFarmNowButton() { farmNowButton->object().SetActive(false); }
    void ShowFarmNowButton() { farmNowButton->object().SetActive(true); }
    void RevealAllLobbyOptions() { ShowOptions(true); }
    void HideAllLobbyOptions() { ShowOptions(false); }

protected:
    void OnStart() override;

private:
    friend class LobbyController;
    void ShowOptions(bool isShown);

    Needed<GameObject> holder, background;
    std::vector<Ref<GameObject>> optionGroups;  ///< the total value, the tiles and the counts of assets
    Needed<Button> farmNowButton;
    Ref<Button> lobbyMenuButton, leaderBoardBtn, reportBtn;
    bool isStale = false;  // raises `onRenewed` at the end of this frame
};
HARVALE_ENUM(Lobby::PlayerState, Farm, Lobby)

}  // namespace harvale
