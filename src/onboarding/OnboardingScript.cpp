#include "onboarding/OnboardingScript.h"

#include <fmt/format.h>

#include <map>

#include "onboarding/OnboardingConst.h"

namespace harvale {

std::string ActionText(TutorialAction action, const std::string& what) {
    return fmt::format("{} {}", NamesOf(action)[size_t(action)].name, what);
}

/// Replaces all in one pass: a brace in the player's name must not be replaced, too.
std::string FillSentence(std::string sentence, const std::vector<std::string>& words) {
    for (size_t at = sentence.find('{'); at != std::string::npos; at = sentence.find('{', at)) {
        const bool isClosed = at + 2 < sentence.size() && sentence[at + 2] == '}';
        const size_t place = isClosed ? size_t(sentence[at + 1] - '0') : words.size();
        const bool isPlace = place < words.size();
        if (isPlace) sentence.replace(at, 3, words[place]);
        at += isPlace ? words[place].size() : 1;
    }
    return sentence;
}

std::vector<OnboardingTask> MakeTasks(const OnboardingInteractions& script, const std::vector<std::string>& words) {
    std::map<std::pair<int, int>, OnboardingInteraction> steps;
    for (const OnboardingInteraction& entry : script.onboardinginteractions) {
        OnboardingInteraction& step = steps[{entry.taskId, entry.interactionId}] = entry;
        step.sentence = FillSentence(entry.sentence, words);
    }
    std::vector<OnboardingTask> tasks(OnboardingConst::MODULE_COUNT);
    for (const auto& [numbers, step] : steps) {
        const bool isKnown = numbers.first >= 0 && numbers.first < OnboardingConst::MODULE_COUNT;
        if (isKnown) tasks[size_t(numbers.first)].interactionsList.push_back(step);
    }
    return tasks;
}

}  // namespace harvale
