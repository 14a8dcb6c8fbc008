#pragma once
/// One half of a new pair: a list of the heroes who could be it, and the picture of the chosen one. It works on the
/// fields of whoever shows it.

#include <string>
#include <vector>

#include "engine/ui/Dropdown.h"

namespace harvale {

struct ParentChoice {
    const Ref<Dropdown>& dropdown;
    const Ref<Image>& image;
    std::vector<std::string>& heroes;  ///< as they stand in the list
    std::string& chosen;               ///< "" for nobody

    /// Nobody is chosen then. `prompt` is the first line of the list.
    void Offer(std::vector<std::string> shIds, const std::string& prompt) const;
    /// Takes what the list says.
    void Choose() const;
};

}  // namespace harvale
