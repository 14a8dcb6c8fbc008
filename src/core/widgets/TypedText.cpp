#include "core/widgets/TypedText.h"

#include "engine/base/Clock.h"
#include "engine/scene/GameObject.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(TypedText, Component)

void TypedText::Type(const std::string& sentence, double seconds) {
    const Ref<Text> label = GetComponent<Text>();
    label->SetText(sentence);
    label->SetShownCharacters(0);
    letters = label->CharacterCount();
    secondsForEachLetter = seconds;
    start = Clock::Get().GameSeconds();
    isSentenceAnimationCompleted = letters == 0;  // nothing to type: the label may even be hidden
}

void TypedText::OnFrame() {
    if (isSentenceAnimationCompleted) return;
    const int shown = int((Clock::Get().GameSeconds() - start) / secondsForEachLetter);
    isSentenceAnimationCompleted = shown >= letters;
    GetComponent<Text>()->SetShownCharacters(isSentenceAnimationCompleted ? -1 : shown);
}

}  // namespace harvale
