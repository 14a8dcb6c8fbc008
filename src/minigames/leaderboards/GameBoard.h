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
    /// `list` as the server has it. The one of the member `player` is marked.
    template <class Row>
    void Show(const std::vector<Row>& list, int player) {
        Describe(list.empty());
        this->rows->Show<LeaderBoardItem>(list, [player](LeaderBoardItem& card, const Row& row) {
            card.AssignLeaderBoardItemData(row.rank, row.farm_name, row.score, row.member_id == player);
        });
    }
    /// They have not come. Rows of an earlier answer stay.
    void Fail();

protected:
    void OnStart() override;

private:
    void Describe(bool isEmpty);

    std::string game;   // as its sentence says it: "bait fishing"
    std::string scene;  // in which it is played
    Needed<Text> description;
    Needed<CardList> rows;
    Needed<GameObject> waiting;  // rows without words, until the first ones have come
    Needed<Button> playBtn;
    bool hasCome = false;
};

}  // namespace harvale
