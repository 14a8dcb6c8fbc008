#include "core/widgets/TypewriterText.h"

#include "engine/base/Clock.h"
#include "engine/scene/GameObject.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(TypewriterText, Component)

void TypewriterText::Type(const std::string& sentence, double seconds) {
    const Ref<Text> label = GetComponent<Text>();
    label->SetText(sentence);
    label->SetShownCharacters(0);
    letters = label->CharacterCount();
    secondsForEachLetter = seconds;
    start = Clock::Get().GameSeconds();
    isSentenceAnimationCompleted = letters == 0;  // nothing to type: the label may even be hidden
}

void TypewriterText::OnFrame() {
    if (isSentenceAnimationCompleted) return;
    const int shown = int((Clock::Get().GameSeconds() - start) / secondsForEachLetter);
    isSentenceAnimationCompleted = shown >= letters;
    GetComponent<Text>()->SetShownCharacters(isSentenceAnimationCompleted ? -1 : shown);
}

}  // namespace harvale
