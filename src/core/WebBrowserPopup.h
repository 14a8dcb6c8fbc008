#pragma once
/// On iPhones, asks the player before a page of the store or the exchange opens outside the game.

#include "core/Panel.h"
#include "engine/scene/Singletons.h"

namespace harvale {

class WebBrowserPopup : public SingletonMono<WebBrowserPopup, Panel> {
    HARVALE_COMPONENT(WebBrowserPopup)
public:
    void ShowBrowserConfirmation(const std::string& url);

protected:
    void OnStart() override;

private:
    Needed<Button> continueBtn, goBackBtn;
    std::string address;
};

}  // namespace harvale
