#pragma once
/// Nudges, which tell an idle player what he could do next. The most important comes first: see the table in
/// Nudges.cpp.

#include <functional>
#include <vector>

namespace harvale {

struct Nudge {
    const char* category;  ///< the nudge's name in analytics
    const char *title, *body, *button;

    std::function<bool()> isDue;  ///< condition, besides the days below
    std::function<void()> act;    ///< what the nudge's button does

    const char* dateKey;            ///< setting with the date of the player's last answer
    int daysBetween;                ///< days after that answer before the nudge may come again
    const char* doneKey = nullptr;  ///< setting that his answer sets: the nudge never comes again

    /// Text of the second button, which then opens an article. With "", that button only closes the notice.
    const char* otherButton = "";
};

const std::vector<Nudge>& AllNudges();
bool CheckCondition(const Nudge& nudge);
/// Call when the player has answered the nudge: it then waits for its days, or never comes again.
void RememberAnswer(const Nudge& nudge);
/// Sets the dates of all offers to today if they have none yet, so that each first waits for its days.
void StartWaitingForOffers();

}  // namespace harvale
