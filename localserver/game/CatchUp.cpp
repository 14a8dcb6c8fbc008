#include "localserver/game/CatchUp.h"

namespace localserver {

void CatchUp(World& world, Player& player) {
    animals::CatchUp(world, player);
    mills::CatchUp(world, player);
    storage::CatchUp(world, player);
    jobs::CatchUp(world, player);
    games::CatchUp(world, player);
    wallet::CatchUp(world, player);
    accounts::CatchUp(world, player);  // comes last: also takes trial assets that the others have just brought
}

}  // namespace localserver
