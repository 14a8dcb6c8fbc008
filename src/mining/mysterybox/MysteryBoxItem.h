#pragma once
/// A card for one kind of mystery box: its chest, how many are left, and the price in HVX.

#include "engine/ui/Toggle.h"
#include "server/records/Rewards.h"

namespace harvale {

class MysteryBoxItem : public Component {
    HARVALE_COMPONENT(MysteryBoxItem)
public:
    void AssignData(const MysBoxData& box);

    int id = 0;
    Needed<Toggle> openNowBtn;  ///< the card itself

    /// Name of the chest's model for a level. Levels above the last chest use that one.
    static std::string ChestOf(int level);

protected:
    void OnStart() override;

private:
    Needed<Text> levelText, limitCountText, openrequireassetCountText;
    Needed<GameObject> lockBtn;  // shown when none is left
    Needed<Image> chestBoxImage;
};

}  // namespace harvale
