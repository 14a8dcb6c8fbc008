#pragma once
/// Pictures from the web by their addresses: asked for once, then kept in memory and on the disk.
///
/// An address may end in "?tr=w-300", which asks the host for a width. The picture is kept under the address without
/// that, so the plain address finds it whatever width it was loaded at.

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
    /// Gets null when there is no such picture.
    using Handler = std::function<void(const PicturePtr&)>;

    /// Made at the first use; none while the program ends.
    static Ref<PictureStore> Get();

    /// Null while it is not in memory.
    PicturePtr Find(std::string_view address) const;
    /// Calls back at once for a picture in memory, else when it has been loaded. `largest` is the size in pixels above
    /// which it is made smaller; 0 sets no limit. After a failure the next call tries again.
    void Load(const std::string& address, int largest, Handler onLoaded);

    static std::string_view KeyOf(std::string_view address) { return address.substr(0, address.find("?tr=")); }

protected:
    void OnFrame() override;

private:
    /// A picture on its way. Its bytes come from the disk or the web and wait here for their turn to be decoded.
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
