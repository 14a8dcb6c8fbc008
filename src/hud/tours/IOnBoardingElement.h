#pragma once
/// A view of a panel that one screen of a tour explains (OnBoardingHandler.h).

#include "engine/scene/Coroutine.h"

namespace harvale {

class IOnBoardingElement {
public:
    virtual ~IOnBoardingElement() = default;
    /// Waits until the view is ready to be pointed at.
    virtual Routine PrepareOnBoardingScreen() = 0;
    /// Draws what the screen explains in front of the shade (`Tour::Lift`).
    virtual void UpdateScreen() = 0;
    /// Does what the screen has asked for, such as pressing a button. The next screen waits for it.
    virtual Routine OnBoardingAction() = 0;
};

}  // namespace harvale
