#pragma once
/// The leaderboard of one mini-game. While it is empty it offers to play the game.

#include <string>

#include "core/widgets/CardList.h"
#include "engine/ui/Button.h"
#include "minigames/hub/LeaderBoardItem.h"

namespace harvale {

class GameBoard : public Component {
    HARVALE_COMPONENT(GameBoard)
public:
    /// Shows the server's list. Marks the row of the member with the id `player`.
    template <class Row>
    void Show(const std::vector<Row>& list, int player) {
        Describe(list.empty());
        this->rows->Show<LeaderBoardItem>(list, [player](LeaderBoardItem& card, const Row& row) {
            card.AssignLeaderBoardItemData(row.rank, row.farm_name, row.score, row.member_id == player);
        });
    }
    /// Says that the scores could not be loaded. If an earlier reply is shown, that stays.
    void Fail();

protected:
    void OnStart() override;

private:
    void Describe(bool isEmpty);

    std::string game;   // name in texts, such as "bait fishing"
    std::string scene;  // scene of the game
    Needed<Text> description;
    Needed<CardList> rows;
    Needed<GameObject> waiting;  // empty rows that show until the first reply
    Needed<Button> playBtn;
    bool isLoaded = false;
};

}  // namespace harvale
