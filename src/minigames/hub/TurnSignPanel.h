#pragma once
/// The panel of a game that gives only some turns in a row: it tells how many are left, or how long the break still
/// takes, and sells an end to that. The server counts; what a game adds is how it starts:
///
///     class BaitFishingSignPanel : public SingletonMono<BaitFishingSignPanel, TurnSignPanel> {
///         HARVALE_COMPONENT(BaitFishingSignPanel)
///     public:
///         BaitFishingSignPanel() : Base({MiniGameType::BAIT, "Bait-Fishing", "baitFishingInfo", ...}) {}
///         void Play() override;
///     };
///
/// `scenes/minigames/hub/TurnSign.json` is how it looks.

#include <string>

#include "core/Latest.h"
#include "core/Panel.h"
#include "core/Unread.h"
#include "core/widgets/RetryStrip.h"
#include "minigames/hub/MiniGameType.h"
#include "server/records/MiniGames.h"
#include "server/records/Settings.h"

namespace harvale {

/// What the panel must know of its game.
struct RationedGame {
    std::string type;      ///< of `MiniGameType`
    std::string name;      ///< as the sentences say it: "Bait-Fishing"
    std::string infoPage;  ///< a topic of the launch data's pages
    MiniGameCooldown MiniGameCooldownList::*turns = nullptr;
    MiniGameCooldownConfigData MiniGameCooldownConfig::*rule = nullptr;

    /// The server gives only some turns of it.
    bool IsRationed() const;
};

class TurnSignPanel : public Panel {
    HARVALE_COMPONENT(TurnSignPanel)
public:
    void OpenPanel() { Open(); }
    void ClosePanel() { Close(); }
    /// Reads the turns anew and shows them.
    Task<> GetCoolDownData();
    /// None: as often as one likes.
    void SetCooldownData(const MiniGameCooldown* turns);
    /// Pays for the end of the break.
    Task<> BuyTurns(std::string gameType);
    virtual void Play() {}
    void OpenInfoPage();

protected:
    void OnStart() override;
    void OnSecond() override;
    void OnOpened() override;
    virtual void ShowButtons(bool canPlay, bool hasBreak);

    /// Set by the game's own panel when it is made.
    RationedGame game;
    Needed<Button> infoBtn, playBtn, playLaterBtn, buyTurnsBtn;

private:
    void ShowTurns(const MiniGameCooldown& turns);
    void ShowBreak(const MiniGameCooldown& turns);
    void ShowTimeLeft(double minutes);

    Needed<Text> buyTurnBtnTxt;
    Needed<GameObject> loader, paying;
    Needed<GameObject> readout;  ///< title, value and bar
    Needed<RetryStrip> networkError;
    Needed<Text> gameTurnsTimeTitleTxt, gameTurnsTimeTxt, gameTurnsDescriptionTxt;
    Needed<Image> progressBarImg;
    Latest readings{*this};
    bool isBuying = false;
    Unread price;
    std::optional<DateTime> breakEnd;  // then there are new turns
    float breakMinutes = 0;            // all of it
};

}  // namespace harvale
