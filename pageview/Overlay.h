#pragma once
/// A window inside the game's window. It moves, minimises and closes with the game's window, and no press or key on it
/// reaches the game.

#include <gtk/gtk.h>

namespace pageview {

class Overlay {
public:
    /// `gameWindow` is the game's X11 window.
    Overlay(unsigned long gameWindow, GtkWidget* content);

    GtkWidget* window() const { return window_; }
    /// Moves the window; `frame` is in pixels from the upper left corner of the game's window. An empty frame hides it.
    void Place(const GdkRectangle& frame);
    /// The window stays hidden until a page is ready to be seen.
    void SetReady(bool isReady);

private:
    void Update();
    void FocusKeyboard() const;
    void ReturnKeys() const;

    const unsigned long gameWindow_;
    GtkWidget* const window_;
    GdkRectangle frame_{};
    bool isReady_ = false;
    bool isShown_ = false;
};

}  // namespace pageview
