#include "core/PanelRegistry.h"

#include "core/CoreTest.h"
#include "core/HV_Core.h"
#include "core/HV_Timer.h"

namespace harvale {
namespace {

struct PanelRegistryTest : CoreTest {
    bool isBarnOpen = false, isTourOpen = false;
    std::vector<std::string> opened;
    HV_Core& barn = Make<HV_Core>();  // any component will do
    HV_Timer& tour = Make<HV_Timer>();

    PanelRegistryTest() {
        PanelRegistry::Add(barn, {.isOpen = [this] { return isBarnOpen; },
                                  .open = [this] { isBarnOpen = true; },
                                  .close = [this] { isBarnOpen = false; },
                                  .refusesActionPopups = true,
                                  .codes = {{"barn", [this] { opened.push_back("barn"); }},
                                            {"barn_animals", [this] { opened.push_back("animals"); }}}});
        PanelRegistry::Add(tour, {.isOpen = [this] { return isTourOpen; }});
    }
};

TEST_F(PanelRegistryTest, AsksOpensAndCloses) {
    EXPECT_FALSE(PanelRegistry::IsAnyOpen());
    PanelRegistry::Open("HV_Core");
    isTourOpen = true;
    EXPECT_TRUE(PanelRegistry::IsOpen("HV_Core"));
    EXPECT_TRUE(PanelRegistry::IsAnyOpenThat(&RegisteredPanel::refusesActionPopups));
    PanelRegistry::CloseAll();
    EXPECT_FALSE(isBarnOpen);
    EXPECT_TRUE(isTourOpen) << "nobody else closes it";
    EXPECT_TRUE(PanelRegistry::IsAnyOpen());
    EXPECT_FALSE(PanelRegistry::IsAnyOpenThat(&RegisteredPanel::refusesActionPopups));
    PanelRegistry::Open("Unknown");
    PanelRegistry::Close("Unknown");
}

TEST_F(PanelRegistryTest, FindsPagesByTheirCodes) {
    EXPECT_TRUE(PanelRegistry::OpenByCode("barn_animals"));
    EXPECT_FALSE(PanelRegistry::OpenByCode("casino"));
    EXPECT_THAT(opened, testing::ElementsAre("animals"));
}

TEST_F(PanelRegistryTest, ForgetsPanelsThatAreGone) {
    isBarnOpen = true;
    GameObject::Destroy(barn.object());
    Frame();
    EXPECT_FALSE(PanelRegistry::IsAnyOpen());
    EXPECT_FALSE(PanelRegistry::OpenByCode("barn"));
    PanelRegistry::CloseAll();
    EXPECT_TRUE(isBarnOpen);
}

}  // namespace
}  // namespace harvale
