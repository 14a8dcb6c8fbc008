#pragma once
/// The lobby greets the player who comes to his own farm: it lies over it, with what he owns, what is on, and the way
/// to the farm. Other farms have none.
///
///     if (Lobby::exists()) Listen(Lobby::instance()->onRenewed, [this] { LoadQuests(); });    // in OnStart
///
/// What shows in the lobby and on the farm is decided by `LobbyController`: panels neither hide nor show anything here.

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
    bool isOpened = false;  ///< it can be seen

    /// The lobby has opened, or a panel over it has closed: fill anew what shows there.
    Event<> onRenewed;
    /// The player went to the farm by the lobby's own way.
    Event<> onGoneToFarm;

    static bool IsInLobby() { return exists() && instance()->currentPlayerState == PlayerState::Lobby; }

    /// Only on the player's own farm.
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
    std::vector<Ref<GameObject>> optionGroups;  ///< value, tiles and counts
    Needed<Button> farmNowButton;
    Ref<Button> lobbyMenuButton, leaderBoardBtn, reportBtn;
    bool isStale = false;  // `onRenewed` is due
};
HARVALE_ENUM(Lobby::PlayerState, Farm, Lobby)

}  // namespace harvale
