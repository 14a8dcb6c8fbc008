#pragma once
/// The mining panel's page of mystery boxes: one card for each level, and a pane to pay for the chosen box. The boxes
/// are reloaded whenever the page opens.

#include "core/Latest.h"
#include "core/Panel.h"
#include "core/widgets/RetryStrip.h"
#include "engine/scene/Singletons.h"
#include "mining/mysterybox/MysteryBoxItem.h"
#include "mining/mysterybox/SelectExtractPanel.h"
#include "server/Orders.h"
#include "session/LoadGameData.h"
#include "session/Shared.h"

namespace harvale {

class MysteryboxPanel : public SingletonMono<MysteryboxPanel> {
    HARVALE_COMPONENT(MysteryboxPanel)
public:
    /// Sends the payments for boxes. Reloads the boxes and the balances after a refusal or a lost reply.
    Orders orders{*this, [this] { return LoadWhatTells(); }, LoadGameData::UnclearAmong("boxes"),
                  "The mystery boxes are up to date again: look at them before you try again."};
    /// Opens the payment pane for the box with this id.
    void OpenSelectExtractPanel(int id);
    void CloseSelectExtractPanel();

protected:
    void OnStart() override;
    void OnEnable() override;

private:
    Task<bool> LoadWhatTells();
    Task<bool> LoadMysteryboxData();
    void AssignDataToBox();

    std::vector<Ref<MysteryBoxItem>> boxes;
    Needed<ToggleGroup> boxChoice;
    std::vector<Ref<Button>> infoBtn;
    Needed<SelectExtractPanel> selectExtractPanel;
    Needed<Panel> infoPanel;
    Needed<Text> infoTxt;
    Needed<RetryStrip> networkError;
    Needed<GameObject> boxesLoader;
    Latest loads{*this};
    Shared<MysteryBox> mysteryboxData;  // null until the boxes are loaded, and after a failure
};

}  // namespace harvale
