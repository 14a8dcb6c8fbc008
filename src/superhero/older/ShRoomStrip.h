#pragma once
/// The rooms of the older panel, one at a time, and the way of a superhero in and out. A tap on an empty place lets the
/// player look for somebody in the list of superheroes; both ways end with a question.
///
/// Only here a place stays locked for a while after somebody has left it.

#include "core/Panel.h"
#include "core/widgets/CardList.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/ScrollView.h"

namespace harvale {

class ShRoomStrip : public SingletonMono<ShRoomStrip> {
    HARVALE_COMPONENT(ShRoomStrip)
public:
    /// Rooms and powers as the house has them now. `isInitialLoad`: the panel has just been opened.
    void InitShRooms(bool isInitialLoad);
    void Forget();  ///< whatever was chosen

    void ActivateAddShRoomSlot(int roomNo, bool isMale);
    void ActivateRemoveShRoomSlot(int roomNo, const std::string& shAssetId, bool isMale);
    /// The player has found somebody for the place.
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
