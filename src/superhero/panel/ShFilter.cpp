#include "superhero/panel/ShFilter.h"

#include "engine/text/Text.h"

namespace harvale {

bool ShFilter::Allows(const std::string& ofGeneration, const std::string& name, const std::string& assetId) const {
    if (!generation.empty() && generation != ofGeneration) return false;
    return ContainsIgnoreCase(name, keyword) || ContainsIgnoreCase(assetId, keyword);
}

}  // namespace harvale
