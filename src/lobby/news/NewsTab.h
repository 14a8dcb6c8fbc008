#pragma once
/// One of the lists that the server writes, with its looks for loading, failed and empty.

#include <string>
#include <vector>

#include "core/widgets/CardList.h"

namespace harvale {

struct NewsEvent;

class NewsTab : public Component {
    HARVALE_COMPONENT(NewsTab)
public:
    void ShowLoading();
    /// Of all that the server has sent, what belongs here and is not over.
    void Show(const std::vector<NewsEvent>& newsEvents);
    void ShowFailure();

private:
    void ShowOnly(const Ref<GameObject>& part);

    std::string kind;  ///< "news" or "events", in the server's words
    Needed<CardList> rows;
    Needed<GameObject> tabLoader, tabReload, tabEmpty;
};

}  // namespace harvale
