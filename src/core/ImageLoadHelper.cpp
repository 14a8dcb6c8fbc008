#include "core/ImageLoadHelper.h"

#include "core/PictureStore.h"
#include "core/constants/GameConst.h"
#include "core/ports/Session.h"
#include "engine/paint/QrCode.h"
#include "engine/text/Encoding.h"

namespace harvale {
namespace {

using PicturePtr = std::shared_ptr<const Picture>;

// Icons for a picture that is still loading, and for one that failed to load.
constexpr const char* loading = "picture";
constexpr const char* broken = "pictureBroken";

/// Adds the wanted width to the address: the image host then sends a picture of that width.
std::string AddressFor(const std::string& url, int maxWidthSize) {
    return maxWidthSize == 0 ? url : fmt::format("{}?tr=w-{}", url, maxWidthSize);
}

void ShowIcon(Image& image, const char* icon) {
    image.SetPicture(nullptr);
    image.SetIcon(icon);
}

void Show(Image& image, const PicturePtr& picture) {
    if (!picture) return ShowIcon(image, broken);
    image.SetIcon("");
    image.SetPicture(picture);
}

/// True for pictures that the game draws itself, from its models: they need no download.
bool IsOwn(const std::string& url) {
    return url.starts_with("model:");
}

PicturePtr Decode(const std::string& bytes) {
    std::optional<Bitmap> bitmap = Bitmap::Decode({reinterpret_cast<const uint8_t*>(bytes.data()), bytes.size()});
    return bitmap ? Picture::FromBitmap(std::move(*bitmap)) : nullptr;
}

}  // namespace

HARVALE_DEFINE_COMPONENT(ImageLoadHelper, Component)

void ImageLoadHelper::LoadImage(const std::string& url, Ref<Image> imageHolder, int maxWidthSize, bool showLoader) {
    const Ref<PictureStore> store = PictureStore::Get();
    if (!imageHolder || !store) return;
    const PicturePtr before = imageHolder->picture();
    imageHolder->SetAddress(url);
    if (IsOwn(url)) {
        // Removes the old picture: a reused card would show it until the model is drawn.
        if (showLoader) imageHolder->ForgetLastPicture();
        return imageHolder->SetIcon("");
    }
    imageHolder->SetPicture(before);
    if (showLoader && !store->Find(url)) ShowIcon(*imageHolder, loading);
    store->Load(AddressFor(url, maxWidthSize), maxWidthSize, [imageHolder, url](const PicturePtr& picture) {
        // Drops the picture if the image belongs to a reused row and waits for another one by now.
        if (imageHolder && imageHolder->address() == url) Show(*imageHolder, picture);
    });
}

std::shared_ptr<const Picture> ImageLoadHelper::GetSprite(const std::string& url) {
    if (IsOwn(url)) return Image::OwnPicture(url);
    const Ref<PictureStore> store = PictureStore::Get();
    return store ? store->Find(url) : nullptr;
}

void ImageLoadHelper::LoadImageTexture2D(const PicturePtr& picture, Ref<Image> imageHolder) {
    imageHolder->SetAddress("");
    Show(*imageHolder, picture);
}

void ImageLoadHelper::LoadTextToQRCodeImage(const std::string& qrcodeText, Ref<Image> imageHolder) {
    LoadImageTexture2D(GenerateQR(qrcodeText), imageHolder);
}

std::shared_ptr<const Picture> ImageLoadHelper::GenerateQR(const std::string& text) {
    std::optional<Bitmap> code = DrawQrCode(text, Palette::Get("forestDeep"));
    return code ? Picture::FromBitmap(std::move(*code), {.isSmooth = false}) : nullptr;
}

void ImageLoadHelper::LoadBase64ToImage(const std::string& pictureText, Ref<Image> imageHolder) {
    LoadImageTexture2D(Decode(Base64Decode(pictureText).value_or("")), imageHolder);
}

void ImageLoadHelper::OnEnable() {
    StartRoutine(WarmUp());
}

Routine ImageLoadHelper::WarmUp() {
    constexpr int width = GameConst::STANDARD_ASSET_IMG_MAX_SIZE;
    const std::vector<std::string> addresses = sessionPort.allAssetPictures();
    for (const std::string& address : addresses) {
        if (IsOwn(address)) continue;
        co_await NextFrame();
        const Ref<PictureStore> store = PictureStore::Get();
        if (store) store->Load(AddressFor(address, width), width, [](const PicturePtr&) {});
    }
}

}  // namespace harvale
