#pragma once
/// Lets the player choose the father or the mother of a new breeding: a list of the possible heroes, and a picture of
/// the chosen one. Refers to fields of the component that uses it.

#include <string>
#include <vector>

#include "engine/ui/Dropdown.h"

namespace harvale {

struct ParentChoice {
    const Ref<Dropdown>& dropdown;
    const Ref<Image>& image;
    std::vector<std::string>& heroes;  ///< ids, in the order of the list
    std::string& chosen;               ///< "" for nobody

    /// Fills the list with these heroes, and clears the choice. `prompt` is the first line of the list.
    void Offer(std::vector<std::string> shIds, const std::string& prompt) const;
    /// Stores the hero who is selected in the list, and shows his picture.
    void Choose() const;
};

}  // namespace harvale
