#include "session/AssetCategories.h"

namespace harvale {

const std::vector<std::string_view>& AssetsOf(AssetCategoryType category) {
    static const std::vector<std::string_view> none,
        groups[] = {
            {"bb", "hgc", "pc",   "bs", "mg",   "pcg", "pg",  "wg", "br",   "egr",   "ph",
             "rr", "bsh", "zing", "pp", "spky", "mud", "dor", "ds", "cowt", "goatt", "hent"},
            {"blb", "mp", "oak", "atx", "aty", "bp", "hh", "md", "plp"},
            {"lake", "well", "sw", "wtw", "spw", "fm", "house"},
            {"ocl", "fcl", "oclt", "scl"},
            {"bt", "ort", "at"},
            {"aft", "bft", "cac", "coc", "coct", "oft", "caf", "cof", "coft", "frf", "frft", "sbf"},
            {"egg", "ftr", "fur", "gwool", "hhr", "milk", "trf", "wool"},
            {"pmilk", "de", "be", "ptrf"},
            {"water", "watert", "pow", "gr"},
            {"cas", "cos", "cost"},
            {"bls", "chi", "grn", "hlr", "ss", "wtl", "arka", "bali", "dora", "koko", "mag", "medi", "mine", "terra",
             "thu"},
            {"frf", "frft"},
            {"caf", "cof", "coft"},
            {"en"},
            {"sbf"},
        };
    const size_t index = size_t(category);
    return index < std::size(groups) ? groups[index] : none;
}

std::string_view FeedOf(std::string_view cropId) {
    if (cropId == "coc") return "cof";
    if (cropId == "cac") return "caf";
    if (cropId == "aft" || cropId == "bft" || cropId == "oft") return "frf";
    return "";
}

}  // namespace harvale
