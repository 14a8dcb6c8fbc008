#include "core/LoadingScreenImage.h"

#include <algorithm>

#include "core/ImageLoadHelper.h"
#include "engine/base/Random.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(LoadingScreenImage, Component, imageUrls, loadingScreenImage, imageIndex)

void LoadingScreenImage::OnStart() {
    if (imageUrls.empty()) return;
    CallEvery(3, 3, [this] { ChangePicture(); });
}

void LoadingScreenImage::ChangePicture() {
    if (!loadingScreenImage || !loadingScreenImage->IsActiveAndEnabled()) {
        CancelCalls();
        return;
    }
    shownImageIndexs.push_back(imageIndex);
    imageIndex = DrawIndex();
    ImageLoadHelper::LoadImage(imageUrls[size_t(imageIndex)], loadingScreenImage);
}

int LoadingScreenImage::DrawIndex() const {
    const bool isSomeNew = shownImageIndexs.size() < imageUrls.size();
    int index = 0;
    do {
        index = int(Random::Shared().IndexOf(imageUrls));
    } while (isSomeNew && WasShown(index));
    return index;
}

bool LoadingScreenImage::WasShown(int index) const {
    return std::find(shownImageIndexs.begin(), shownImageIndexs.end(), index) != shownImageIndexs.end();
}

}  // namespace harvale
