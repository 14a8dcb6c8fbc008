#pragma once
/// Shares a text and a picture with the player's friends by the phone's share sheet. Elsewhere, only copies the text to
/// the clipboard.
///
///     SharePicture(resultImage, "WooHoo!! I just whacked all the moles...");      // from any scene

#include <string>

#include "engine/scene/Coroutine.h"
#include "engine/ui/Graphic.h"

namespace harvale {

/// Shares what the image shows at this moment. While its picture still loads, only the text is shared.
void SharePicture(const Ref<Image>& shown, const std::string& message);

/// Saves what the image shows at this moment and returns the file's path; "" if there is no picture or no room on the
/// disk.
std::string FileOfPicture(const Ref<Image>& shown);

/// Shares a picture that isn't on the screen. Phones wait until it is loaded, 3 s at most.
Task<> SharePictureAt(std::string address, std::string message);

/// Shares the player's new level. Loads the picture into `image`; phones wait for it, 3 s at most.
Task<> ShareForXpLevelup(std::string xpLevel, std::string imageUrl, Ref<Image> image);

}  // namespace harvale
