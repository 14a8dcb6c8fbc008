#pragma once
/// Shows the rooms of the superhero house, including those that it doesn't have yet, and a list in which the player
/// chooses who moves in.

#include "core/widgets/CardList.h"
#include "engine/scene/Singletons.h"
#include "superhero/house/ShHouseManager.h"
#include "superhero/panel/ShActiveRoomCard.h"

namespace harvale {

class ShRoomsTab : public SingletonMono<ShRoomsTab> {
    HARVALE_COMPONENT(ShRoomsTab)
public:
    void LoadRoomsActiveShData();

    void OpenShAddSelectionPanel(int roomNo, bool isMale);
    void CloseShAddSelectionPanel();
    /// Chooses the superhero who shall move in; "" for none.
    void UpdateShRoomSelection(const std::string& shId);
    Task<> AddSh();
    Task<> RemoveSh(int roomNo, std::string shId, bool isMale);

protected:
    void OnStart() override;
    void OnSecond() override;

private:
    using ShData = ShHouseManager::ShData;
    std::vector<ShData> Options() const;

    Needed<CardList> rooms, shOptions;
    Needed<GameObject> shAddSelectionPanel, shAddEmptyHolder, loaderUi;
    Needed<ShActiveRoomCard> chosenRoom;
    Needed<Text> shAddTitleTxt;
    Needed<Button> shAddBackBtn, shAddBtn;

    // The place that is being filled.
    int shRoomNo = 0;
    std::string selectedShToAddInRoom;
    bool selectedShToAddInRoomIsMale = false;
};

}  // namespace harvale
