#pragma once
/// A plain list of the animals in a shed. Set the shed and its name, then show the object.

#include "core/widgets/CardList.h"
#include "engine/ui/Graphic.h"

namespace harvale {

class ShedPanel : public Component {
    HARVALE_COMPONENT(ShedPanel)
public:
    int shed_id = 1;
    std::string shed_name;

    void Close() { object().SetActive(false); }

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void ShowAnimals();

    Needed<CardList> scrollView;
    Needed<Text> shedName, shedMsg;
};

}  // namespace harvale
