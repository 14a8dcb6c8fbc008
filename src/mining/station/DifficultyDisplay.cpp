#include "mining/station/DifficultyDisplay.h"

#include "engine/text/Numbers.h"
#include "mining/DifficultyPage.h"
#include "session/LoadGameData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(DifficultyDisplay, Component, difficultyText)

void DifficultyDisplay::OnCreate() {
    GetComponent<Button>()->onClick.Add(&OpenDifficultyPage);
}

void DifficultyDisplay::OnEnable() {
    const double difficulty = LoadGameData::exists() ? LoadGameData::instance()->difficulty : 0;
    difficultyText->SetText("Network Difficulty : " + NumberText(difficulty));
}

}  // namespace harvale
