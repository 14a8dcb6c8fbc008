#include "core/ImageLoader.h"

#include "engine/base/Log.h"
#include "engine/host/Services.h"
#include "engine/net/HttpClient.h"
#include "engine/paint/Picture.h"

namespace harvale {
namespace {

std::string FileOf(const std::string& texName, const char* ending) {
    return Services::Options().dataFolder + "/" + texName + ending;
}

bool IsPlainName(const std::string& texName) {
    return !texName.empty() && texName.find_first_of("/\\") == std::string::npos;
}

std::optional<Bitmap> ReadKept(const std::string& texName) {
    std::optional<Bitmap> kept = Bitmap::Load(FileOf(texName, ".png"));
    return kept ? kept : Bitmap::Load(FileOf(texName, ".jpg"));
}

void Show(const Ref<Image>& image, Bitmap pixels) {
    if (image) image->SetPicture(Picture::FromBitmap(std::move(pixels), {.isSmooth = false}));
}

}  // namespace

HARVALE_DEFINE_COMPONENT(ImageLoader, Component)

void ImageLoader::LoadImageAsync(const std::string& texName, const std::string& imageUrl, Ref<Image> image) {
    if (!IsPlainName(texName)) return Log::Warning("No picture can be kept under the name \"{}\"", texName);
    if (std::optional<Bitmap> kept = ReadKept(texName)) return Show(image, std::move(*kept));
    HttpRequest request;
    request.url = imageUrl;
    request.timeoutSeconds = 30;
    Services::Http().Send(std::move(request), [self = Ref<ImageLoader>(this), texName, image](const HttpReply& reply) {
        if (!reply.IsSuccess()) return Log::Warning("The picture {} did not come: {}", texName, reply.error);
        if (self) self->Arrive(texName, reply.body, image);
    });
}

void ImageLoader::Arrive(const std::string& texName, const std::string& bytes, const Ref<Image>& image) {
    std::optional<Bitmap> pixels = Bitmap::Decode({reinterpret_cast<const uint8_t*>(bytes.data()), bytes.size()});
    if (!pixels) return Log::Warning("What came for {} is no picture", texName);
    imageDatas.push_back({FileOf(texName, ".png"), *pixels});
    Show(image, std::move(*pixels));
}

void ImageLoader::OnFrame() {
    if (!imageDatas.empty() && !_threadRunning) WriteImages();
}

void ImageLoader::OnDisable() {
    if (!imageDatas.empty()) WriteImages();
    if (writer.joinable()) writer.join();
}

void ImageLoader::WriteImages() {
    if (writer.joinable()) writer.join();
    _threadRunning = true;
    writer = std::thread([this, images = std::exchange(imageDatas, {})] {
        for (const ImageData& image : images) image.pixels.SavePng(image.file);
        _threadRunning = false;
    });
}

}  // namespace harvale
