#include "economy/identity/IdentityPages.h"

#include "core/WebView.h"
#include "core/ports/LaunchFacts.h"
#include "engine/host/Services.h"
#include "engine/platform/Platform.h"
#include "server/Deployment.h"

namespace harvale {

void OpenIdentityCheck() {
    WebView::instance()->OpenInGameSafeBrowser("KYC", launchFacts->Page("kycStart"));
}

void OpenIdentityStatus() {
    WebView::instance()->OpenInGameSafeBrowser("KYC Status", launchFacts->Page("kycPage"));
}

void SendKYCEmailToSupport() {
    const Device& device = Services::Platform().device;
    const std::string text = fmt::format(
        "\n\n\n\n\nApp Version: {}\nDevice Name: {}\nOS Version: {}\n"
        "The above details are collected for debug purpose only!",
        Services::Options().appVersion, device.model, device.system);
    Services::Platform().mail->Write({Deployment::Current().supportMail, "KYC result unsuccessful", text, {}});
}

}  // namespace harvale
