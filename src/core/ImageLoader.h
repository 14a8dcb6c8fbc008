#pragma once
/// Shows pictures from the web and keeps each as a file of its own, by a name that the caller gives. Panels use
/// `ImageLoadHelper`.
///
///     loader->LoadImageAsync("harvest-day", news.image, photo);       // "harvest-day.png" in the data folder

#include <atomic>
#include <string>
#include <thread>
#include <vector>

#include "engine/draw/Bitmap.h"
#include "engine/ui/Graphic.h"

namespace harvale {

class ImageLoader : public Component {
    HARVALE_COMPONENT(ImageLoader)
public:
    /// Returns at once. The address is only asked while there is no such file. A picture that cannot be had leaves the
    /// image without one, and so does a name that is no plain file name.
    void LoadImageAsync(const std::string& texName, const std::string& imageUrl, Ref<Image> image);

protected:
    void OnFrame() override;
    /// What has come is on the disk afterwards.
    void OnDisable() override;

private:
    struct ImageData {
        std::string file;
        Bitmap pixels;
    };
    void Arrive(const std::string& texName, const std::string& bytes, const Ref<Image>& image);
    void WriteImages();

    std::vector<ImageData> imageDatas;  ///< wait for the writer, which gets the whole list
    std::thread writer;
    std::atomic<bool> _threadRunning{false};
};

}  // namespace harvale
