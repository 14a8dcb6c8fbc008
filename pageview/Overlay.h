#pragma once
/// A window of this program that lies inside the game's. It moves, minimises and goes with that one, and no press or
/// key on it reaches the game.

#include <gtk/gtk.h>

namespace pageview {

class Overlay {
public:
    /// `gameWindow` is the game's X11 window.
    Overlay(unsigned long gameWindow, GtkWidget* content);

    GtkWidget* window() const { return window_; }
    /// In pixels from the upper left corner of the game's window. An empty frame hides it.
    void Place(const GdkRectangle& frame);
    /// It stays hidden until there is something to see.
    void SetReady(bool isReady);

private:
    void Update();
    void TakeKeys() const;
    void ReturnKeys() const;

    const unsigned long gameWindow_;
    GtkWidget* const window_;
    GdkRectangle frame_{};
    bool isReady_ = false;
    bool isShown_ = false;
};

}  // namespace pageview
