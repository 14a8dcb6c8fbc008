#pragma once
/// A room of the older panel. The place of the man and that of the woman have one button each: "Select" or "Remove".

#include "engine/ui/Button.h"
#include "server/records/Farm.h"

namespace harvale {

class ShRoomInfo : public Component {
    HARVALE_COMPONENT(ShRoomInfo)
public:
    void SetShRoomInfo(const ShRoom& shown);

protected:
    void OnCreate() override;

private:
    struct Place {
        const Ref<Text>&name, &vacant;
        const Ref<Image>& image;
        const Ref<Button>& select;
    };
    static void Show(const Place& place, const std::string& shId);
    void Select(bool isMale);

    Needed<Text> shMaleNameTxt, shMaleVacantTxt, shFemaleNameTxt, shFemaleVacantTxt;
    Needed<Image> shMaleImg, shFemaleImg;
    Needed<Button> shMaleSelect, shFemaleSelect;
    ShRoom room;
};

}  // namespace harvale
