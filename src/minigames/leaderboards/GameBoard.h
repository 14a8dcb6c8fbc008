#pragma once
/// The leaderboard of one mini-game. While it is empty it offers to play the game.

#include <string>

#include "engine/ui/Controls.h"

namespace harvale {

class GameBoard : public Component {
    HARVALE_COMPONENT(GameBoard)
public:
    /// `rows` as the server has them. The one of the member `player` is marked.
    template <class Row>
    void Show(const std::vector<Row>& rows, int player) {
        Clear(rows.empty());
        for (const Row& row : rows) AddRow(row.rank, row.farm_name, row.score, row.member_id == player);
    }
    /// They have not come. Rows of an earlier answer stay.
    void Fail();

protected:
    void OnStart() override;

private:
    void Clear(bool isEmpty);
    void AddRow(int rank, const std::string& farmName, int score, bool isCurrentPlayer);

    std::string game;   // as its sentence says it: "bait fishing"
    std::string scene;  // in which it is played
    Needed<Text> description;
    Needed<GameObject> contentHolder;
    Needed<Button> playBtn;
    bool hasCome = false;
};

}  // namespace harvale
