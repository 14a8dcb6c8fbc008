#pragma once
/// The lobby's banner: shows the server's pictures one after the other. A tap on some of them opens a panel or a web
/// page.

#include <vector>

#include "engine/scene/Singletons.h"
#include "engine/ui/Button.h"
#include "server/records/Settings.h"

namespace harvale {

class FloatingBanner : public SingletonMono<FloatingBanner> {
    HARVALE_COMPONENT(FloatingBanner)
public:
    size_t currentBannerId = 0;  ///< the next banner; kept while the lobby is closed

protected:
    void OnStart() override;
    void OnEnable() override;

private:
    Routine Rotate();
    void Show(size_t index);
    void OpenShown() const;

    Needed<Image> bannerImage;
    Needed<Button> bannerButton;
    Needed<GameObject> dots;     ///< its first child is copied for each banner
    float bannerUpdateTime = 5;  ///< seconds for each banner

    std::vector<Banner> banners;
    size_t shownBannerId = 0;
};

}  // namespace harvale
