#pragma once
/// Turns the pages of a long list, and tells which part of it shows:
///
///     pages->Show(1, 10, 25);                                            // "11-20 of 25"
///     pages->onTurned.Add([this](int page) { Run(LoadPage(page)); });
///
/// `controls/PageSwitch` is its template.

#include "engine/ui/Button.h"

namespace harvale {

class PageSwitch : public Component {
    HARVALE_COMPONENT(PageSwitch)
public:
    /// The player wants that page, counted from 0. It shows once `Show` is called for it.
    Event<int> onTurned;

    /// A page that there isn't any more gives way to the last one.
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
