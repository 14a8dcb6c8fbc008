#pragma once
/// The card beside a tapped shed: how its animals are, what they need, and the button that sends the farmer to feed
/// them.

#include "core/widgets/CardList.h"
#include "crops_animals/sheds/ShedMood.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/Button.h"
#include "farm/placing/FarmCard.h"
#include "session/WaysToBuy.h"

namespace harvale {

/// What the card shows in place of feeds.
struct ShedMessage {
    ShedMood mood = ShedMood::Fed;
    std::string text, picture;
    HARVALE_RECORD(ShedMessage, mood, text, picture)
};

class ShedFeedingUI : public SingletonMono<ShedFeedingUI> {
    HARVALE_COMPONENT(ShedFeedingUI)
public:
    void Open(Ref<AnimalShelter> shed);
    void Close();
    bool IsOpen() const { return card->IsShown(); }
    /// Opens the first shed whose animals are hungry, as a tap on it does.
    static void OpenHungryShed();

protected:
    void OnClaimed() override;
    void OnStart() override;
    void OnSecond() override;
    void OnLateFrame() override;

private:
    void Fill();
    void ShowFeeds(const ShedNeeds& needs);
    void ShowMessage(ShedMood mood);
    void ShowButtons(const ShedNeeds& needs);
    void FeedAll();
    Task<> AskForHunger();
    WayToBuy WayToFirstAnimal() const;
    void OpenShed();

    Needed<FarmCard> card;
    Needed<Text> shedNameText, status, withoutAnimalStatus, restoreHealthDescText;
    Needed<GameObject> statusBg, withAnimalFeed, withoutAnimalFeed, restoreBtnUI;
    Needed<CardList> feeds;
    Needed<Image> feedStateImg;
    Needed<Button> shedViewBtn, restoreHealthBtn, buyOrFeedButton, feedButton;
    std::vector<ShedMessage> messages;

    Ref<AnimalShelter> shed;
    ShedMood shownMood = ShedMood::Fed;
    AnimalShelter::FeedStatus shownStatus = AnimalShelter::FeedStatus::FED;
    bool isOutdated = false;  // animals or feed have changed since the card was filled
    bool isSundaysMenu = false;
};

}  // namespace harvale
