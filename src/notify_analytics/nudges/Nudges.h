#pragma once
/// What an idle player can be told, the most important first: see the table in Nudges.cpp.

#include <functional>
#include <vector>

namespace harvale {

struct Nudge {
    const char* category;  ///< as analytics know it
    const char *title, *body, *button;

    std::function<bool()> isDue;  ///< besides the days below
    std::function<void()> act;    ///< what its button does

    const char* dateKey;            ///< when the player has last dealt with it
    int daysBetween;                ///< before it may come again; 1 is the next day
    const char* doneKey = nullptr;  ///< set once he has dealt with it: it never comes again

    /// A second button, which leads to a page to read.
    const char* otherButton = "";
};

const std::vector<Nudge>& AllNudges();
bool CheckCondition(const Nudge& nudge);
/// The player has dealt with it.
void RememberAnswer(const Nudge& nudge);
/// A player without any dates yet is left alone with offers for their days.
void StartWaitingForOffers();

}  // namespace harvale
