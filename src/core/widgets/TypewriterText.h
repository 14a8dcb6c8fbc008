#pragma once
/// A label whose sentence appears letter by letter.
///
///     words->Type("Feed them!", 0.03);
///     if (words->isSentenceAnimationCompleted) ...

#include "engine/ui/Graphic.h"

namespace harvale {

class TypewriterText : public Component {
    HARVALE_COMPONENT(TypewriterText)
public:
    bool isSentenceAnimationCompleted = false;

    /// Begins a new sentence, even if the last one isn't complete yet.
    void Type(const std::string& sentence, double secondsForEachLetter);

protected:
    void OnFrame() override;

private:
    double start = 0, secondsForEachLetter = 0;
    int letters = 0;
};

}  // namespace harvale
