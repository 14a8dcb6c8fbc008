#include "session/CraftableGoods.h"

#include "engine/base/Log.h"
#include "engine/storage/Files.h"

namespace harvale {
namespace {

constexpr const char* resourcePath = "assets/configs/HVXMiningGoodsConfig.json";

std::optional<HVXMiningGood> ReadGood(const JsonValue& good) {
    for (const FieldInfo& field : HVXMiningGood::Fields().fields) {
        if (!good.Find(field.name)) return std::nullopt;
    }
    return DecodeFull<HVXMiningGood>(good);
}

std::vector<HVXMiningGood> ReadGoods(const JsonValue& list) {
    std::vector<HVXMiningGood> goods;
    for (const JsonValue& entry : list.Items()) {
        std::optional<HVXMiningGood> good = ReadGood(entry);
        if (!good) {
            Log::Error("Response Parsing Error: good {} lacks something", goods.size() + 1);
            break;
        }
        goods.push_back(std::move(*good));
    }
    return goods;
}

}  // namespace

std::vector<HVXMiningGood> ReadCraftableGoods(const std::string& text) {
    if (const std::optional<JsonValue> list = JsonValue::Parse(text); list && list->IsList()) return ReadGoods(*list);
    Log::Error("HVX Mining Switching to dummy data");
    return ReadGoods(JsonValue::Parse(ReadFile(resourcePath).value_or("")).value_or(JsonValue()));
}

}  // namespace harvale
