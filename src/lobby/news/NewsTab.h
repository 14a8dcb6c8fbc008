#pragma once
/// A tab with news or events from the server. It has a view for each case: the list, loading, failed and empty.

#include <string>
#include <vector>

#include "core/widgets/CardList.h"

namespace harvale {

struct NewsEvent;

class NewsTab : public Component {
    HARVALE_COMPONENT(NewsTab)
public:
    void ShowLoading();
    /// Shows the entries of this tab's `kind` that aren't over yet.
    void Show(const std::vector<NewsEvent>& newsEvents);
    void ShowFailure();

private:
    void ShowOnly(const Ref<GameObject>& part);

    std::string kind;  ///< "news" or "events", in the server's words
    Needed<CardList> rows;
    Needed<GameObject> tabLoader, tabReload, tabEmpty;
};

}  // namespace harvale
