#pragma once
/// Shows the rooms of the older panel, one at a time, and lets superheroes move in and out. A tap on an empty place
/// opens the list of superheroes. The player has to confirm each move.
///
/// Only this panel locks a place for some time after a superhero has left it.

#include "core/Panel.h"
#include "core/widgets/CardList.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/ScrollView.h"

namespace harvale {

class ShRoomStrip : public SingletonMono<ShRoomStrip> {
    HARVALE_COMPONENT(ShRoomStrip)
public:
    /// Shows the present rooms and powers of the house. `isInitialLoad` is true if the panel has just been opened.
    void InitShRooms(bool isInitialLoad);
    void Forget();  ///< clears the chosen place and superhero

    void ActivateAddShRoomSlot(int roomNo, bool isMale);
    void ActivateRemoveShRoomSlot(int roomNo, const std::string& shAssetId, bool isMale);
    /// Asks whether the superhero whom the player has tapped shall move into the chosen place.
    void AddShRoomSlot(const std::string& shAssetId, bool isMale);

protected:
    void OnStart() override;

private:
    void NavigateRoom(int roomNo);
    Task<> ConfirmAddingShRoomSlot();
    Task<> ConfirmRemoveShRoomSlot();
    void CancelShAddingAndGoBack();

    Needed<CardList> roomCards;
    Needed<SnapScroll> roomsScrollRect;
    Needed<Text> roomNumTxt;
    Needed<Button> roomLeftBtn, roomRightBtn, shAddingBackButton;
    Needed<Panel> addingPanel, removePanel;
    Needed<Text> addingTitle, addingPanelMsg, removeTitle, removePanelMsg;
    Needed<Button> addingPanelConfirmBtn, removePanelConfirmBtn;
    Needed<GameObject> loaderUi;

    int currentRoomNo = 1;

    // The place that is being filled or cleared, and who moves
    int selectedRoomNo = 0;
    bool selectedSlotIsMale = false;
    std::string selectedSh;
};

}  // namespace harvale
