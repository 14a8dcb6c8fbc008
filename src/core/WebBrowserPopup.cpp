#include "core/WebBrowserPopup.h"

#include "core/HV_Core.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(WebBrowserPopup, Component, (Open, Close), holder, continueBtn, goBackBtn)

void WebBrowserPopup::OnStart() {
    goBackBtn->onClick.Add([this] { Close(); });
}

void WebBrowserPopup::ShowBrowserConfirmation(const std::string& url) {
    continueBtn->onClick.RemoveAll();
    continueBtn->onClick.Add([this, url] {
        Close();
        HV_Core::OpenLink(url);
    });
    Open();
}

void WebBrowserPopup::Open() {
    isOpen = true;
    holder->SetActive(true);
}

void WebBrowserPopup::Close() {
    isOpen = false;
    holder->SetActive(false);
}

}  // namespace harvale
