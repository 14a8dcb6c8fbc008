#pragma once
/// The player's farm with the mining panel.

#include "core/constants/StoredSettingsConst.h"
#include "engine/scene/World.h"
#include "host/TestHost.h"
#include "mining/panel/MiningPanelUi.h"
#include "session/AllAssetsData.h"

namespace harvale {

class MiningTest : public testing::Test {
protected:
    MiningTest() : host({.hasSession = true}) {
        for (const char* tour :
             {StoredSettingsConst::HVX_MINING_ONBOARDING, StoredSettingsConst::ASSET_MINING_ONBOARDING})
            host.SetSetting(tour, 1);
        host.GoToFarm();
        host.Advance(1s);
    }

    /// Loads the farm scene again.
    void ComeBack() {
        World::Get().LoadScene("GameScene");
        host.Frames(2);
        host.GoToFarm();
        host.Advance(1s);
    }
    void OpenPanel() {
        host.Tap("/GameScene/PlayerFarm/Buildings/Houses/Mine/Token Machine");
        host.Advance(1s);
    }
    void ClosePanel() {
        host.Tap("MiningPanelUi.closeBtn");
        host.Advance(1s);
    }
    static double Balance(const std::string& assetId) { return AllAssetsData::instance()->GetAvailableBal(assetId); }
    /// The address of the first card in the panel for which `isIt` is true.
    template <class Card>
    static std::string CardWhere(const std::function<bool(const Card&)>& isIt) {
        const auto cards = MiningPanelUi::instance()->object().GetComponentsInChildren<Card>();
        const auto card = std::ranges::find_if(cards, [&](const Ref<Card>& one) { return isIt(*one); });
        EXPECT_TRUE(card != cards.end());
        return fmt::format("{}{{{}}}", Card::StaticType().name, card - cards.begin());
    }
    template <class Card>
    static std::string CardOf(const std::string& name) {
        return CardWhere<Card>([&](const Card& card) { return card.assetName == name; });
    }
    template <class Card>
    static std::vector<std::string> ShownNames() {
        std::vector<std::string> names;
        for (const Ref<Card>& card : MiningPanelUi::instance()->object().GetComponentsInChildren<Card>()) {
            names.push_back(card->assetName);
        }
        return names;
    }
    /// Number of requests for `path` since `ForgetRequests`, with any query unless `path` has one.
    int Requests(const std::string& path) { return host.server.CountRequests("*" + path); }

    TestHost host;
};

}  // namespace harvale
