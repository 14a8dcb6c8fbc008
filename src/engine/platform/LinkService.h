#pragma once
/// Links that open the game, and short links for players to share. This default shortens nothing: a shared link leads
/// to the web site's page, which works everywhere.

#include <functional>
#include <string>

#include "engine/base/Event.h"

namespace harvale {

/// What a shared link opens, and by which app.
struct LinkDescription {
    std::string page;    ///< the link's address on the game's web site
    std::string domain;  ///< domain that the short link shall have
    std::string androidPackage;
    std::string iosBundle;
    std::string appStoreId;
};

struct ShortLink {
    std::string address;  ///< "" after a failure
    std::string problem;
    bool isCancelled = false;
};

class LinkService {
public:
    virtual ~LinkService() = default;
    virtual std::string LongLink(const LinkDescription& link) const { return link.page; }
    /// Calls `answer` on the main thread, at once or later.
    virtual void Shorten(const std::string& longLink, std::function<void(const ShortLink&)> answer) {
        answer({.address = longLink});
    }
    /// Drops the link that started the game, so that it isn't delivered again.
    virtual void ForgetStartLink() {}

    Event<const std::string&> onLink;  ///< a link has opened the game
};

}  // namespace harvale
