#pragma once
/// The daily wheel: one free spin a day, and some more for HVX. The server draws each prize; the wheel then stops
/// there.

#include "core/Panel.h"
#include "core/ProgressSlider.h"
#include "core/widgets/CardList.h"
#include "engine/base/ProcessValue.h"
#include "engine/scene/Singletons.h"
#include "server/Maybe.h"
#include "server/Orders.h"
#include "server/records/Rewards.h"
#include "session/LoadGameData.h"

namespace harvale {

struct SpinWheelLaunchConfig;

class SpinWheelUI : public SingletonMono<SpinWheelUI, Panel> {
    HARVALE_COMPONENT(SpinWheelUI)
public:
    /// Reloads the state of the wheel, and updates the panel and the lobby's button. False when that failed.
    Task<bool> LoadSpinWheelData() { return orders.Reload(); }

    /// State of the wheel from the server's last reply; none after a failed request.
    static inline ProcessValue<Maybe<SpinWheelConfig>> spinWheelConfig;

protected:
    void OnEnable() override;
    void OnStart() override;
    void OnFrame() override;
    void OnDisable() override;
    void OnOpened() override;
    void OnClosing() override { CloseQuestions(); }

private:
    enum class Mode { Spin, BuyPanel, NoMoreSpin };

    void BindButtons();
    Task<bool> LoadWheel();
    void Keep(Maybe<SpinWheelConfig> config);
    void LoadData();
    void ShowPrices();
    Mode FindMode() const;
    void ChangeSpinBtn(Mode mode);
    void StartCountdown();
    void CloseQuestions() const;
    Task<> OpenBuyPanel();
    static int FeeOfNextSpin();

    void Spin();
    /// Disables the panel's buttons during a spin.
    void SetSpinning(bool isSpinning);
    Task<> GetResult();
    /// Asks for the prize when the server has counted a spin whose reply got lost.
    void CheckUnansweredSpin();
    Task<> GetLostResult();
    void WinResult(SpinWheelResult won);
    static void HaltWheel();
    void OpenWinPanel(SpinWheelResult won);
    void ShareReward();
    Task<> BuySpin();

    Needed<GameObject> loadingPanel;
    Needed<Text> spinTextTitleText, spinLeftText, spinComplete, offerTxt;
    Needed<CardList> prices;
    Needed<Button> spinBtn, noMoreSpinBtn, APIRetryBtn, knowMoreBtn;
    std::vector<Ref<Image>> prizeImage;  // pictures of the slots, in their order
    Needed<ProgressSlider> progressSlider;

    Needed<Panel> winPanel, betterLuckNextTimePanel, buySpinPanel, noMoreSpinPanel;
    Needed<GameObject> spinPausedPanel;
    Needed<Image> rewardImage;
    Needed<Text> winTxt, buySpinHeaderTxt, buySpinTxt;
    Needed<Button> shareFriendBtn, winCloseBtn, betterLuckNextTimeOkayButton, buyMoreSpinBtn, buySpinGoBackBtn,
        noMoreSpinPanelBackBtn, spinPausedCloseBtn;

    Orders orders{*this, [this] { return LoadWheel(); }, LoadGameData::UnclearAmong("spins")};
    bool isServerSpinEnabled = false;
    Mode mode = Mode::Spin;
    bool updateTime = false;  // the time until the next free spin is shown
    DateTime nextSpinsAt;     // the server's midnight
    bool isSpinning = false;
    Maybe<SpinWheelConfig> unansweredSpin;  // the wheel before a spin whose prize has not come yet
    std::string winAssetName;
    int spinBtnClicks = 0, shareBtnClicks = 0;
};

}  // namespace harvale
