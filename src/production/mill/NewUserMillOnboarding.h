#pragma once
/// The mill as the tutorial shows it: the same steps as at a real one, with all choices made, and an order that is done
/// after a few seconds. It reports each step to the tutorial, which explains it:
///
///     Opened "NewGrindingManager", Chosen "cof", Chosen "coc", Ordered "coc", Closed "NewGrindingManager"

#include "core/Panel.h"
#include "core/widgets/Steps.h"
#include "engine/scene/Singletons.h"
#include "production/mill/ActiveGrindingRow.h"

namespace harvale {

class NewUserMillOnboarding : public SingletonMono<NewUserMillOnboarding, Panel> {
    HARVALE_COMPONENT(NewUserMillOnboarding)
protected:
    void OnStart() override;
    void OnOpened() override;

private:
    void OnClickFeedStartBtn();
    void OnOrderDone();
    void ShowScreen(size_t next);

    std::vector<Ref<GameObject>> onBoardPanelObj;  ///< feed, amount, mill, and the running order
    Needed<Steps> steps;
    Needed<Text> stepTitle;
    Needed<GameObject> orderPane;
    Needed<Button> feedStartBtn;
    Needed<ActiveGrindingRow> order;
    size_t screen = 0;
};

}  // namespace harvale
