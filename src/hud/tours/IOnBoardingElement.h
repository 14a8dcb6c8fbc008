#pragma once
/// A view that is one screen of an element-driven tour (OnBoardingHandler.h).

#include "engine/scene/Coroutine.h"

namespace harvale {

class IOnBoardingElement {
public:
    virtual ~IOnBoardingElement() = default;
    /// Waits until the view is ready to be pointed at.
    virtual Routine PrepareOnBoardingScreen() = 0;
    /// Lifts what the screen talks about (`Tour::Lift`).
    virtual void UpdateScreen() = 0;
    /// Does what the screen has asked for, such as pressing a button. The next screen waits for it.
    virtual Routine OnBoardingAction() = 0;
};

}  // namespace harvale
