#pragma once
/// Buttons that turn the pages of a long list, and a text that tells which rows are visible:
///
///     pages->Show(1, 10, 25);                                            // "11-20 of 25"
///     pages->onTurned.Add([this](int page) { Run(LoadPage(page)); });
///
/// `controls/Pager` is its template.

#include "engine/ui/Button.h"

namespace harvale {

class Pager : public Component {
    HARVALE_COMPONENT(Pager)
public:
    /// Raised when the player asks for another page, counted from 0. Call `Show` to change to it.
    Event<int> onTurned;

    /// Shows that page, or the last one if it no longer exists.
    void Show(int wantedPage, int perPage, int total);
    int Page() const { return page; }

protected:
    void OnCreate() override;

private:
    Needed<Button> backBtn, nextBtn;
    Needed<Text> label;
    int page = 0;
};

}  // namespace harvale
