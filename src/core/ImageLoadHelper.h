#pragma once
/// Shows pictures from the web in interface images.
///
///     ImageLoadHelper::LoadImage(asset.image, photo, GameConst::STANDARD_ASSET_IMG_MAX_SIZE, true);
///
/// As a component it fetches the pictures of all assets ahead, one a frame, each time it is enabled.

#include <memory>
#include <string>

#include "engine/ui/Graphic.h"

namespace harvale {

class ImageLoadHelper : public Component {
    HARVALE_COMPONENT(ImageLoadHelper)
public:
    /// Returns at once. The image keeps what it shows until the picture has come, or shows a placeholder when
    /// `showLoader`; a picture that cannot be had gives a broken one. `maxWidthSize` asks the host for that width in
    /// pixels; 0 takes the picture as it is. "model:hen" shows that model, which needs no placeholder: it comes softly.
    static void LoadImage(const std::string& url, Ref<Image> imageHolder, int maxWidthSize = 0,
                          bool showLoader = false);
    /// The picture when it has been loaded before, at whatever width, or is a model's; else null.
    static std::shared_ptr<const Picture> GetSprite(const std::string& url);

    /// Shows a picture that is there already, whatever the image was waiting for. Null gives a broken one.
    static void LoadImageTexture2D(const std::shared_ptr<const Picture>& picture, Ref<Image> imageHolder);
    static void LoadTextToQRCodeImage(const std::string& qrcodeText, Ref<Image> imageHolder);
    /// 256 pixels wide and high; null for a text that no such code can hold.
    static std::shared_ptr<const Picture> GenerateQR(const std::string& text);
    /// A PNG or JPEG as the server sends it inside a text.
    static void LoadBase64ToImage(const std::string& pictureText, Ref<Image> imageHolder);

protected:
    void OnEnable() override;

private:
    Routine WarmUp();
};

}  // namespace harvale
