#include "economy/info/InfoPanelUI.h"

#include <gmock/gmock.h>

#include "economy/BarnTest.h"
#include "farm/scene/GameManager.h"
#include "farm/scene/TemplatePaths.h"
#include "production/producers/StorageStructManager.h"

namespace harvale {
namespace {

using testing::HasSubstr;
using testing::Not;

class InfoPanelUITest : public BarnTest {
protected:
    std::string Explain(const Ref<GameObject>& object) {
        GameManager::instance()->FocusCameraPos(object->transform.Position(), true);
        host.Advance(2s);
        InfoPanelUI::instance()->OpenPanel(object);
        host.Advance(2s);
        return WordsIn("InfoPanelUI.card/Holder");
    }
    static Ref<GameObject> Producer(const std::string& assetId) {
        return StorageStructManager::FindStructure(assetId)->object();
    }
    static Ref<GameObject> Land(const std::string& assetId) {
        const Ref<GameObject> land = GameObject::Clone(*TemplatePaths::instance()->GetTemplateObject(assetId, false));
        land->GetComponent<PlacedAsset>()->info.id = assetId;
        return land;
    }
};

TEST_F(InfoPanelUITest, EachObjectShowsItsOwnFigures) {
    const std::string well = Explain(Producer("well"));
    EXPECT_THAT(well, HasSubstr("Water|20 Water/1hrs|Capacity|240 Water|"));
    EXPECT_THAT(well, HasSubstr("0.05 Power is required to collect 1 Water."));
    EXPECT_THAT(Explain(Producer("spw")), HasSubstr("Power|"));
    const std::string smallWell = Explain(Producer("sw"));
    EXPECT_THAT(smallWell, HasSubstr("Water|"));
    EXPECT_THAT(smallWell, Not(HasSubstr("is required")));
    EXPECT_THAT(Explain(Land("fcl")), HasSubstr("Corn|144 in 2H|Carrot|60 in 4H|"));
    EXPECT_EQ(host.Read("PictureFact{1}.factImg")["picture"].AsText(), "model:carrot");
    const std::string trialLand = Explain(Land("oclt"));
    EXPECT_THAT(trialLand, HasSubstr("Corn|"));
    EXPECT_THAT(trialLand, Not(HasSubstr("Carrot|")));
    EXPECT_THAT(trialLand, Not(HasSubstr("GET"))) << "nobody sells it";
}

TEST_F(InfoPanelUITest, AnAssetCostsWhatItCostsInTheBarn) {
    OpenBarn("Farming");
    Choose("Apple Tree");
    const std::string price = host.Text("InventorySelectedAssetPanel.assetValueTxt");
    const std::string change = WordsIn("InventorySelectedAssetPanel.priceChange");
    CloseBarn();
    Explain(Land("at"));
    EXPECT_EQ(host.Text("InfoPanelUI.assetPriceText"), price);
    EXPECT_EQ(WordsIn("InfoPanelUI.assetTradeValueTxt"), change);
}

TEST_F(InfoPanelUITest, ATapBesideItClosesIt) {
    Explain(Producer("well"));
    host.TapAt(0.02, 0.55);
    host.Advance(500ms);
    EXPECT_FALSE(host.IsVisible("InfoPanelUI.card/Holder"));
}

}  // namespace
}  // namespace harvale
