#include "core/PictureStore.h"

#include <algorithm>
#include <filesystem>
#include <fstream>

#include "engine/base/Log.h"
#include "engine/host/Services.h"
#include "engine/net/HttpClient.h"
#include "engine/storage/Files.h"

namespace harvale {
namespace {

namespace fs = std::filesystem;

/// Bytes after which decoding pauses for a frame: a large picture takes some milliseconds.
constexpr size_t decodedAtOnce = 40'000;

uint64_t Fingerprint(std::string_view text) {
    uint64_t hash = 0xcbf29ce484222325;
    for (const char letter : text) hash = (hash ^ uint8_t(letter)) * 0x100000001b3;
    return hash;
}

/// Doesn't sync the file to the disk: a cache may lose it.
void KeepOnDisk(const std::string& file, std::string_view bytes) {
    std::error_code error;
    fs::create_directories(fs::path(file).parent_path(), error);
    const std::string unfinished = file + ".new";
    const bool isWritten =
        bool(std::ofstream(unfinished, std::ios::binary).write(bytes.data(), std::ssize(bytes)).flush());
    if (isWritten) fs::rename(unfinished, file, error);
    if (!isWritten || error) Log::Warning("Could not keep a picture on the disk");
}

}  // namespace

HARVALE_DEFINE_COMPONENT(PictureStore, Component)

Ref<PictureStore> PictureStore::Get() {
    if (!exists() && World::Exists() && !World::Get().IsQuitting()) {
        GameObject::Create("PictureStore")->AddComponent<PictureStore>();
    }
    return instance();
}

PictureStore::PicturePtr PictureStore::Find(std::string_view address) const {
    const auto found = pictures.find(std::string(KeyOf(address)));
    return found == pictures.end() ? nullptr : found->second;
}

void PictureStore::Load(const std::string& address, int largest, Handler onLoaded) {
    const PicturePtr known = Find(address);
    if (known || KeyOf(address).empty()) {
        onLoaded(known);
        return;
    }
    const std::string key(KeyOf(address));
    if (Loading* loading = FindLoading(key)) {
        loading->handlers.push_back(std::move(onLoaded));
        return;
    }
    underWay.push_back({address, key, largest, {std::move(onLoaded)}});
    if (std::optional<std::string> bytes = ReadFile(FileOf(key))) {
        underWay.back().bytes = std::move(*bytes);
        underWay.back().isArrived = true;
    } else {
        Ask(underWay.back());
    }
}

PictureStore::Loading* PictureStore::FindLoading(std::string_view key) {
    const auto found =
        std::find_if(underWay.begin(), underWay.end(), [key](const Loading& loading) { return loading.key == key; });
    return found == underWay.end() ? nullptr : &*found;
}

void PictureStore::Ask(const Loading& loading) {
    HttpRequest request;
    request.url = loading.address;
    request.timeoutSeconds = 30;  // limited, as later calls for the same picture wait for this request, too
    Services::Http().Send(std::move(request),
                          [self = Ref<PictureStore>(this), key = loading.key](const HttpReply& reply) {
                              if (self) self->Arrive(key, reply);
                          });
}

void PictureStore::Arrive(const std::string& key, const HttpReply& reply) {
    Loading* loading = FindLoading(key);
    if (!loading) return;
    if (reply.IsSuccess()) loading->bytes = reply.body;
    loading->isArrived = loading->isNew = true;
}

void PictureStore::OnFrame() {
    if (std::exchange(isPausing, false)) return;
    for (size_t decoded = 0; !isPausing;) {
        const auto next =
            std::find_if(underWay.begin(), underWay.end(), [](const Loading& loading) { return loading.isArrived; });
        if (next == underWay.end()) return;
        Loading loading = std::move(*next);
        underWay.erase(next);
        decoded += loading.bytes.size();
        isPausing = decoded > decodedAtOnce;
        Finish(std::move(loading));
    }
}

void PictureStore::Finish(Loading loading) {
    const auto* bytes = reinterpret_cast<const uint8_t*>(loading.bytes.data());
    std::optional<Bitmap> bitmap = Bitmap::Decode({bytes, loading.bytes.size()});
    PicturePtr picture;
    if (bitmap) {
        picture =
            Picture::FromBitmap(LimitSize(std::move(*bitmap), loading.largest), {.hasMipmaps = true}, loading.key);
        pictures[loading.key] = picture;
        if (loading.isNew) KeepOnDisk(FileOf(loading.key), loading.bytes);
    } else if (!loading.isNew) {
        return AskInsteadOfFile(std::move(loading));
    }
    for (const Handler& handler : loading.handlers) handler(picture);
}

/// Deletes a damaged file, which would fail each time, and downloads the picture again.
void PictureStore::AskInsteadOfFile(Loading loading) {
    std::error_code error;
    fs::remove(FileOf(loading.key), error);
    loading.isArrived = false;
    loading.bytes.clear();
    underWay.push_back(std::move(loading));
    Ask(underWay.back());
}

std::string PictureStore::FileOf(std::string_view key) {
    return fmt::format("{}/pictures/{:016x}", Services::Options().dataFolder, Fingerprint(key));
}

}  // namespace harvale
