#pragma once
/// A room of the superhero house: a man and a woman, or places where they can move in. A room that the house does not
/// have yet is locked.

#include "engine/ui/Button.h"

namespace harvale {

struct ShRoom;

class ShActiveRoomCard : public Component {
    HARVALE_COMPONENT(ShActiveRoomCard)
public:
    /// `room` is null while nobody has ever lived there.
    void Init(int roomNo, bool isActive, const ShRoom* room);

protected:
    void OnCreate() override;

private:
    struct Place {
        const Ref<Image>& image;
        const Ref<Text>& name;
        const Ref<Button>&add, &remove;
    };
    void Show(const Place& place, const std::string& shId, const char* textForNobody);

    Needed<GameObject> inActiveRoomHolder, activeRoomHolder;
    Needed<Text> roomNumTxt;
    Needed<Image> maleShImg, femaleShImg;
    Needed<Text> maleShNameTxt, femaleShNameTxt;
    Needed<Button> maleShAddBtn, femaleShAddBtn, maleShRemoveBtn, femaleShRemoveBtn;
    bool offersRemoval = true;
    int roomNo = 0;
    std::string maleShId, femaleShId;
};

}  // namespace harvale
