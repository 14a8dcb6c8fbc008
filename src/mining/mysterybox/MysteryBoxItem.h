#pragma once
/// A kind of mystery box: its chest, how many are left, and what one costs in HVX.

#include "engine/ui/Toggle.h"
#include "server/records/Rewards.h"

namespace harvale {

class MysteryBoxItem : public Component {
    HARVALE_COMPONENT(MysteryBoxItem)
public:
    void AssignData(const MysBoxData& box);

    int id = 0;
    Needed<Toggle> openNowBtn;  ///< the card itself

    /// The model of that level's chest. Levels beyond those that there are have the last one.
    static std::string ChestOf(int level);

protected:
    void OnStart() override;

private:
    Needed<Text> levelText, limitCountText, openrequireassetCountText;
    Needed<GameObject> lockBtn;  // none is left
    Needed<Image> chestBoxImage;
};

}  // namespace harvale
