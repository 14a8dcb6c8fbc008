#include "localserver/game/PassTime.h"

namespace localserver {

void PassTime(World& world, Player& player) {
    animals::PassTime(world, player);
    mills::PassTime(world, player);
    storage::PassTime(world, player);
    jobs::PassTime(world, player);
    games::PassTime(world, player);
    wallet::PassTime(world, player);
    accounts::PassTime(world, player);  // comes last: also takes trial assets that the others have just brought
}

}  // namespace localserver
