// Facts about assets that come with the game, not from the server.

#include "engine/base/Log.h"
#include "engine/storage/Files.h"
#include "session/MyFundsData.h"

namespace harvale {
namespace {

constexpr const char* textsFile = "assets/configs/assetInfos.json";

IdMap<std::string> ReadTexts() {
    const std::optional<JsonValue> texts = JsonValue::Parse(ReadFile(textsFile).value_or(""));
    if (!texts) Log::Error("{} cannot be read", textsFile);
    return texts ? DecodeFull<IdMap<std::string>>(*texts).value_or(IdMap<std::string>()) : IdMap<std::string>();
}

}  // namespace

std::string MyFundsData::GetAssetInfo(std::string_view assetId) {
    static const IdMap<std::string> assetInfos = ReadTexts();
    const auto found = assetInfos.find(assetId);
    return found == assetInfos.end() ? "N/A" : found->second;
}

using AssetIdList = MyFundsData::AssetIdList;

const AssetIdList MyFundsData::landsTrees{"scl", "ocl", "oclt", "fcl", "at", "bt", "ort", "cot", "rut"};
const AssetIdList MyFundsData::normalAnimals{"bs",  "bb", "hgc", "egr",   "br",   "zing", "bsh", "pcg", "mud", "spky",
                                             "dor", "wg", "wly", "goatt", "cowt", "hent", "pg",  "pc",  "ph",  "md"};
const AssetIdList MyFundsData::gcAnimals{"atx", "aty", "egl", "bp", "hh", "plp", "blb", "gshp", "mp", "oak"};
const AssetIdList MyFundsData::superHeros{"ss", "wtl", "chi", "bls", "grn", "hlr"};
const AssetIdList MyFundsData::shBabies{"bali", "medi", "thu", "koko", "arka", "mine", "dora", "mag", "terra"};
const AssetIdList MyFundsData::utilityAssets{"sw", "well", "lake", "spw", "wtw", "til", "fm", "rum", "gil", "house"};
const AssetIdList MyFundsData::otherAssets{"star", "hexa", "blr", "edge", "hrt", "mty"};
const AssetIdList MyFundsData::extractsItems{"cos",  "cas", "cac", "coc",   "aft", "bft",   "oft",   "caf",  "cof",
                                             "frf",  "sbf", "en",  "water", "hvx", "pow",   "egg",   "wool", "trf",
                                             "milk", "ftr", "hhr", "fur",   "be",  "gwool", "pmilk", "ptrf", "de"};

}  // namespace harvale
