#include "mining/mysterybox/MysteryboxPanel.h"

#include <fmt/format.h>

#include "server/HV_Requests.h"
#include "server/records/LaunchData.h"
#include "session/AllAssetsData.h"
#include "session/LoadGameData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(MysteryboxPanel, Component, boxes, boxChoice, infoBtn, selectExtractPanel, infoPanel, infoTxt,
                         networkError, boxesLoader)

namespace {

/// {0} is the address of the page about the boxes.
constexpr const char* infoFormat =
    "Before opening the Mystery Boxes, here are some important points to remember:\n"
    "•<indent=1em>There are three types of Mystery Boxes.</indent>\n"
    "•<indent=1em>Each box requires a certain amount of HVX to open (requirements vary by box type).</indent>\n"
    "•<indent=1em>There is a range of asset rewards in the boxes.</indent>\n"
    "•<indent=1em>The counter displays how many times each box can be opened.</indent>\n"
    "•<indent=1em>Any fraudulent activities will result in a permanent ban.</indent>\n"
    "•<indent=1em>Learn more about the event in our <link=\"{0}\"><color=orange>blog</color></link>.</indent>";

}  // namespace

void MysteryboxPanel::OnStart() {
    networkError->onRetry.Add([this] { Run(orders.Reload()); });
    for (const Ref<Button>& button : infoBtn) button->onClick.Add([this] { infoPanel->Open(); });
    const Web_view_urls& pages = AllAssetsData::instance()->launchData->settings.web_View_Urls;
    infoTxt->SetText(fmt::format(fmt::runtime(infoFormat), pages.mysteryBoxInfo));
}

void MysteryboxPanel::OnEnable() {
    CloseSelectExtractPanel();
    networkError->Reset();
    Run(orders.Reload());
}

Task<bool> MysteryboxPanel::LoadWhatTells() {
    return LoadGameData::instance()->ReloadAssetsBalance(LoadMysteryboxData());
}

Task<bool> MysteryboxPanel::LoadMysteryboxData() {
    networkError->Hide();
    const Latest::Turn turn = loads.Begin(mysteryboxData ? nullptr : Ref<GameObject>(boxesLoader));
    if (!mysteryboxData) AssignDataToBox();
    const auto reply = co_await HV_Requests::instance()->GetMysteryboxData();
    if (!turn.Counts()) co_return false;
    mysteryboxData = reply.result ? Shared<MysteryBox>::Make(*reply.result) : nullptr;
    AllAssetsData::instance()->mysteryBoxData = mysteryboxData;
    AssignDataToBox();
    if (!reply.success) networkError->Show();
    co_return reply.success;
}

/// Shows the boxes. One that is switched off leaves its place empty. Without data, the payment pane closes, too.
void MysteryboxPanel::AssignDataToBox() {
    const std::vector<MysBoxData> kinds = mysteryboxData ? mysteryboxData->mysBoxData : std::vector<MysBoxData>();
    if (!mysteryboxData) CloseSelectExtractPanel();
    for (size_t i = 0; i < boxes.size(); ++i) {
        const bool isShown = i < kinds.size() && kinds[i].enabled != 0;
        boxes[i]->object().SetActive(isShown);
        if (isShown) boxes[i]->AssignData(kinds[i]);
    }
}

void MysteryboxPanel::OpenSelectExtractPanel(int id) {
    const std::vector<MysBoxData>& kinds = mysteryboxData->mysBoxData;
    const auto box = std::ranges::find(kinds, id, &MysBoxData::id);
    if (box != kinds.end()) selectExtractPanel->AssignData(*box);
}

void MysteryboxPanel::CloseSelectExtractPanel() {
    selectExtractPanel->object().SetActive(false);
    boxChoice->SetAllOff(false);
}

}  // namespace harvale
