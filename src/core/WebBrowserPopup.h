#pragma once
/// Asks the player before a page opens outside the game.

#include <string>

#include "engine/scene/Singletons.h"
#include "engine/ui/Controls.h"

namespace harvale {

class WebBrowserPopup : public SingletonMono<WebBrowserPopup> {
    HARVALE_COMPONENT(WebBrowserPopup)
public:
    void ShowBrowserConfirmation(const std::string& url);
    void Open();
    void Close();
    bool isOpened() const { return isOpen; }

protected:
    void OnStart() override;

private:
    Needed<GameObject> holder;
    Needed<Button> continueBtn, goBackBtn;
    bool isOpen = false;
};

}  // namespace harvale
