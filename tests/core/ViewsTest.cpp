// The templates of this folder, drawn. With HARVALE_PICTURES set to a folder the pictures go there, to be looked at.

#include <cstdlib>

#include "core/CoreTest.h"
#include "core/PlatformMaintenancePanel.h"
#include "core/PopupPanel.h"
#include "core/ShowMessage.h"
#include "core/WebBrowserPopup.h"
#include "core/ports/Session.h"
#include "engine/draw/GraphicsDevice.h"
#include "engine/ui/InterfaceDrawing.h"

namespace harvale {
namespace {

struct ViewsTest : CoreTest {
    std::unique_ptr<GraphicsDevice> device = GraphicsDevice::CreateHeadless(1920, 1080);
    std::unique_ptr<InterfaceDrawing> drawing = std::make_unique<InterfaceDrawing>();

    void Draw(const std::string& name) {
        const char* folder = std::getenv("HARVALE_PICTURES");
        for (const Vec2 size : {Vec2(1280, 720), Vec2(1920, 1080), Vec2(2400, 1080)}) {
            Screen::SetSize(size);
            device->Resize(int(size.x), int(size.y));
            Advance(0.05);
            drawing->Collect();
            device->BeginFrame(Palette::Get("grass"));
            drawing->Draw(*device);
            if (!folder) break;
            EXPECT_TRUE(device->ReadPixels().SavePng(fmt::format("{}/{}-{}.png", folder, name, size.x)));
        }
        Screen::SetSize({1920, 1080});
        Frame();
    }
};

TEST_F(ViewsTest, Draw) {
    ASSERT_TRUE(device);
    sessionPort.areActionPopupsEnabled = [] { return true; };
    const Ref<GameObject> signIn = MakeView("core/SignInMessages");
    PopupPanel::instance()->ShowAuthenticatorPopup("Kindly enter the right password");
    Advance(0.5);
    Draw("SignInMessage");
    GameObject::Destroy(signIn);
    Frame();

    MakeView("core/PopupPanel");
    PopupPanel& popups = *PopupPanel::instance();
    popups.SetMessage("24 corn cobs are in your barn", PopupMessageType::SUCCESS);
    Advance(0.5);
    Draw("Toast");
    popups.SetMessage("Stock up your barn with min 120 power to keep your \nfeed mill running",
                      PopupMessageType::WARNING);
    Advance(0.5);
    Draw("ToastWarning");
    popups.SetMessage({.message = "Stock up your barn with min 120 power to keep your \nfeed mill running",
                       .messageType = PopupMessageType::WARNING,
                       .title = "Power reserves are low",
                       .isActionRequired = true,
                       .actionType = PopupActionType::BUY,
                       .learnEnable = true});
    Advance(0.5);
    Draw("ActionPopup");
    popups.SetMessage({.message = "Hey Farmer,\nComplete your KYC process successfully to withdraw from your account.",
                       .messageType = PopupMessageType::WARNING,
                       .title = "COMPLETE KYC TO WITHDRAW",
                       .isActionRequired = true,
                       .actionType = PopupActionType::START_KYC,
                       .isImageStylePopup = true,
                       .imagePopupImageId = "kycpopup"});
    Advance(0.5);
    Draw("ImagePopup");
    popups.Close();

    MakeView("core/MessageStrip");
    ShowMessage::instance()->SetMessage("Copied to clipboard");
    MakeView("core/BrowserPopup");
    WebBrowserPopup::instance()->ShowBrowserConfirmation("");
    Advance(0.5);
    Draw("BrowserPopup");
    WebBrowserPopup::instance()->Close();

    MakeView("core/PausedPopup");
    PlatformMaintenancePanel::instance()->UpdatePopupHeaderWithFeatureName("Visit a farm");
    PlatformMaintenancePanel::instance()->Open();
    Advance(0.5);
    Draw("PausedPopup");
    PlatformMaintenancePanel::instance()->Close();
    Advance(0.5);

    const Ref<GameObject> web = MakeView("core/WebView");
    web->Find("Holder")->SetActive(true);
    web->FindBelow("PageTitle")->GetComponent<Text>()->SetText("Exchange");
    Draw("WebView");
}

}  // namespace
}  // namespace harvale
