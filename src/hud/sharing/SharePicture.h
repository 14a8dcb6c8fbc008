#pragma once
/// Shares a text and a picture with the player's friends: by the phone's share sheet, elsewhere by the clipboard.
///
///     SharePicture(resultImage, "WooHoo!! I just whacked all the moles...");      // from any scene

#include <string>

#include "engine/scene/Coroutine.h"
#include "engine/ui/Graphic.h"

namespace harvale {

/// Shares what the image shows at this moment. One that still loads leaves the text alone.
void SharePicture(const Ref<Image>& shown, const std::string& message);

/// A file with what the image shows at this moment; "" while it has no picture.
std::string FileOfPicture(const Ref<Image>& shown);

/// Shares a picture that shows nowhere. Phones wait for it, 3 s at most.
Task<> SharePictureAt(std::string address, std::string message);

/// Waits for the picture, 3 s at most. `image` is where it shows.
Task<> ShareForXpLevelup(std::string xpLevel, std::string imageUrl, Ref<Image> image);

}  // namespace harvale
