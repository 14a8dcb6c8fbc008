#pragma once
/// One of the assets that a mystery box can be paid with. Free ones are grey.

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
