#pragma once
/// The mills that take orders from the player. Apart from Mills.h, which all readers of settings include: they needn't
/// depend on Farm.h, too.

#include <vector>

#include "engine/json/Fields.h"
#include "server/records/Farm.h"
#include "server/records/Mills.h"

namespace harvale {

struct AvailableMills {
    std::vector<Owner> owners;
    std::vector<Mill> mills;
    std::vector<Farm> ownersFarmName;  ///< a mill shows the name of its owner's farm

    HARVALE_RECORD(AvailableMills, owners, mills, ownersFarmName)
};

}  // namespace harvale
