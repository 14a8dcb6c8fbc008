#pragma once
/// Shows the number of tasks on the corner of a button that leads to them. A single task shows no number.

#include "engine/scene/GameObject.h"
#include "engine/ui/Graphic.h"

namespace harvale {

class TaskCount : public Component {
    HARVALE_COMPONENT(TaskCount)
protected:
    void OnStart() override;
    void OnEnable() override { Show(); }
    void OnSecond() override { Show(); }

private:
    void Show();

    Needed<GameObject> countHolder;
    Needed<Text> countTxt;
};

}  // namespace harvale
