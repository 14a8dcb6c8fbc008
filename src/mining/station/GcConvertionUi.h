#pragma once
/// The mining station: a workplace with more detail than the mining panel, for the same minings.
///
///     GcConvertionUi::instance()->OpenExtractGcConversion();
///
/// Its views stand in files of their own. What the back button does is theirs to say; at first it closes the station.

#include <functional>

#include "core/Panel.h"
#include "core/PopupMessage.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/Toggle.h"

namespace harvale {

class GcConvertionUi : public SingletonMono<GcConvertionUi, Panel> {
    HARVALE_COMPONENT(GcConvertionUi)
public:
    /// As the tabs stand from left to right.
    enum class Tab { HVX_MINING, HVX_ASSETS, ASSET_MINING, ACTIVE_MININGS };

    void OpenExtractGcConversion() { OpenAt(Tab::HVX_MINING); }
    void OpenAssetsGcConversion() { OpenAt(Tab::HVX_ASSETS); }
    void OpenAssetMining() { OpenAt(Tab::ASSET_MINING); }
    void OpenActiveMining() { OpenAt(Tab::ACTIVE_MININGS); }

    /// One step back; none closes the station.
    void SetupBackButton(std::function<void()> onBack = {});

    // The first page leads to one of these.
    void ShowHVXMiningOptionsPanel();
    void ShowSingleMiningView();
    void ShowCollectiveMiningView();

    /// In one of its popups. The player may have left the station meanwhile: then a toast says it.
    void Tell(const Ref<Panel>& popup, const Ref<Text>& label, const std::string& text,
              PopupMessageType type = PopupMessageType::SUCCESS) const;
    /// A mining has started that takes so long.
    void EnableMiningSuccessPanel(int hours, double difficulty);
    void UpdateAndDisplayHVXCollectSuccessPanel(double amount);

    Needed<Toggle> gameCoinsBtn, activeMiningsBtn;

protected:
    void OnStart() override;
    void OnOpened() override;
    void OnClosed() override;
    void OnGone() override;

private:
    void OpenAt(Tab tab);
    void SwitchTab(Tab tab);
    void ShowMiningView(const Ref<GameObject>& view, bool isEnabled);
    Routine CheckForTour();

    bool hvxMiningV1Enabled = false, hvxMiningV2Enabled = false, assetMiningEnabled = false;

    Needed<Button> backButton;
    std::function<void()> back;
    std::vector<Ref<Toggle>> tabButtons;    // one for each `Tab`
    std::vector<Ref<GameObject>> tabViews;  // what they show
    Needed<GameObject> hvxMiningOptionsView, singleMiningView, collectiveMiningView;
    Needed<GameObject> maintenanceHolder;

    Needed<Panel> hvxMiningSuccessPanel, collectSuccessPanel;
    Needed<Text> hvxMiningSuccessPanelMessage, collectSuccessPanelMessage;
    Needed<Button> successPanelSeeStatusButton;
};

}  // namespace harvale
