#pragma once
/// Downloads each picture from the web only once, then keeps it in memory and on the disk.
///
/// An address may end in "?tr=w-300", which asks the host for a width. The store ignores this ending when it looks for
/// a picture: it finds one that was loaded at any width.

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/paint/Picture.h"
#include "engine/scene/Singletons.h"

namespace harvale {

struct HttpReply;

class PictureStore : public Singleton<PictureStore> {
    HARVALE_COMPONENT(PictureStore)
public:
    using PicturePtr = std::shared_ptr<const Picture>;
    /// Receives null if the picture could not be loaded.
    using Handler = std::function<void(const PicturePtr&)>;

    /// Creates the store at the first call, but not while the program quits: the result may be null then.
    static Ref<PictureStore> Get();

    /// Returns null if the picture isn't in memory.
    PicturePtr Find(std::string_view address) const;
    /// Calls `onLoaded` at once for a picture in memory, else when it has loaded. A picture whose larger side exceeds
    /// `largest` pixels is made smaller; 0 sets no limit. After a failure, the next call tries again.
    void Load(const std::string& address, int largest, Handler onLoaded);

    static std::string_view KeyOf(std::string_view address) { return address.substr(0, address.find("?tr=")); }

protected:
    void OnFrame() override;

private:
    /// A picture that is being loaded. Its bytes come from the disk or the web, and wait here until they are decoded.
    struct Loading {
        std::string address, key;
        int largest;
        std::vector<Handler> handlers;
        std::string bytes;
        bool isArrived = false, isNew = false;
    };
    Loading* FindLoading(std::string_view key);
    void Ask(const Loading& loading);
    void Arrive(const std::string& key, const HttpReply& reply);
    void Finish(Loading loading);
    void AskInsteadOfFile(Loading loading);
    static std::string FileOf(std::string_view key);

    std::unordered_map<std::string, PicturePtr> pictures;
    std::vector<Loading> underWay;
    bool isPausing = false;
};

}  // namespace harvale
