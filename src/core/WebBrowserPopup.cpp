#include "core/WebBrowserPopup.h"

#include "core/HV_Core.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(WebBrowserPopup, Panel, continueBtn, goBackBtn)

void WebBrowserPopup::OnStart() {
    goBackBtn->onClick.Add([this] { Close(); });
    continueBtn->onClick.Add([this] {
        Close();
        HV_Core::OpenLink(address);
    });
}

void WebBrowserPopup::ShowBrowserConfirmation(const std::string& url) {
    address = url;
    Open();
}

}  // namespace harvale
