#pragma once
/// Changes the picture of the loading page every three seconds. Each picture is shown once before any is repeated.

#include <string>
#include <vector>

#include "engine/ui/Graphic.h"

namespace harvale {

class LoadingScreenImage : public Component {
    HARVALE_COMPONENT(LoadingScreenImage)
protected:
    void OnStart() override;

private:
    void ChangePicture();
    int DrawIndex() const;
    bool WasShown(int index) const;

    std::vector<std::string> imageUrls;
    Needed<Image> loadingScreenImage;  ///< shows the first picture when the page appears
    int imageIndex = 0;
    std::vector<int> shownImageIndexs;
};

}  // namespace harvale
