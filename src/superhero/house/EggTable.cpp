#include "superhero/house/EggTable.h"

#include "engine/base/Log.h"
#include "engine/json/Fields.h"
#include "engine/storage/Files.h"

namespace harvale {
namespace {

constexpr const char* eggFile = "assets/configs/superheroEggs.json";

JsonValue ReadEggs() {
    const std::optional<JsonValue> table = JsonValue::Parse(ReadFile(eggFile).value_or(""));
    if (!table) Log::Error("{} cannot be read", eggFile);
    return table ? (*table)["data"]["egg"] : JsonValue();
}

}  // namespace

ShBabyAssetDetail GetBabyItemDetails(const std::string& maleAssetId, const std::string& femaleAssetId) {
    static const JsonValue eggs = ReadEggs();
    const JsonValue& pair = eggs[maleAssetId][femaleAssetId];
    if (!pair.IsObject()) return {.eggImg = "model:heroEgg", .babyImg = "model:heroBaby"};
    return DecodeFull<ShBabyAssetDetail>(pair).value_or(ShBabyAssetDetail());
}

}  // namespace harvale
