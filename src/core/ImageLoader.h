#pragma once
/// Shows pictures from the web and stores each in a file, under a name that the caller gives. Panels use
/// `ImageLoadHelper` instead.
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
    /// Returns at once. Downloads the picture only if there is no file of that name. The image doesn't change if the
    /// download fails, or if the name is empty or contains a slash.
    void LoadImageAsync(const std::string& texName, const std::string& imageUrl, Ref<Image> image);

protected:
    void OnFrame() override;
    /// Waits until all loaded pictures are on the disk.
    void OnDisable() override;

private:
    struct ImageData {
        std::string file;
        Bitmap pixels;
    };
    void Arrive(const std::string& texName, const std::string& bytes, const Ref<Image>& image);
    void WriteImages();

    std::vector<ImageData> imageDatas;  ///< pictures that the next `writer` thread will save
    std::thread writer;
    std::atomic<bool> _threadRunning{false};
};

}  // namespace harvale
