#pragma once
/// A tile for an asset with which the player can pay for a mystery box. It is grey when the price is 0.

#include <functional>

#include "engine/ui/Toggle.h"

namespace harvale {

class MysteryboxExtractPrefab : public Component {
    HARVALE_COMPONENT(MysteryboxExtractPrefab)
public:
    void AssignExtractData(const std::string& assetId, int price, std::function<void(const std::string&)> feedBack);

protected:
    void OnCreate() override;

private:
    Needed<Image> extractImage;
    Needed<Text> extractAmountCount;
    Needed<Toggle> onclick;
    std::string extractId;
    std::function<void(const std::string&)> chosen;
};

}  // namespace harvale
