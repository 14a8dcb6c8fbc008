#pragma once
/// Sheds are numbered three times: by the server's records, by the kind of their animals, and by the barn's tabs.

#include <string>

#include "engine/json/Fields.h"

namespace harvale {

enum class ShedType { Other, Goat, Horse, Cow, Hen, Pig };
HARVALE_ENUM(ShedType, Other, Goat, Horse, Cow, Hen, Pig)

struct ShedKind {
    int id = 0;  ///< an `AnimalShed::id`
    ShedType type = ShedType::Other;
    int barnTab = 0;
    const char* firstAnimal = "";  ///< animal that the owner of an empty shed is offered; "" for none
    const char* animals = "";      ///< "Hens"
    const char* pictured = "";     ///< the asset whose picture stands for the shed
};

/// Sheds that the game does not know count as cow sheds.
const ShedKind& ShedKindOf(int shedId);
const ShedKind& ShedKindOfBarnTab(int tab);

}  // namespace harvale
