#include "app/OutsideWorld.h"

#include "core/ports/OwnSites.h"
#include "core/ports/PagePorts.h"
#include "core/ports/SoundPorts.h"
#include "engine/audio/AudioSource.h"
#include "engine/host/Services.h"
#include "engine/platform/Platform.h"
#include "engine/ui/Canvas.h"
#include "server/Deployment.h"
#include "server/HV_Api.h"
#include "server/HV_Requests.h"
#include "server/SecureMessage.h"
#include "server/ServerPorts.h"
#include "server/Session.h"

namespace harvale {
namespace {

/// A page of the device's browser as the game's services know it.
class DevicePage final : public PageView {
public:
    explicit DevicePage(std::unique_ptr<InsidePage> shown) : page(std::move(shown)) {
        page->onPageStarted = [this](const std::string& address) { Call(onPageStarted, address); };
        page->onBackKey = [this] { Call(onBackKey); };
        page->onCloseRequested = [this] { Call(onCloseRequested); };
    }
    void Load(const std::string& address) override { page->Load(address); }
    void ClearCache() override { page->ClearCache(); }
    bool CanGoBack() const override { return page->CanGoBack(); }
    void GoBack() override { page->GoBack(); }
    void RunScript(const std::string& script) override { page->RunScript(script); }

private:
    template <class... Arguments>
    static void Call(const std::function<void(Arguments...)>& handler, const auto&... values) {
        if (handler) handler(values...);
    }
    std::unique_ptr<InsidePage> page;
};

class DeviceSound final : public SoundSource {
public:
    void Play() override {
        source.clip = clip;
        source.volume = volume;
        source.isLooping = isLooping;
        source.Play();
    }
    void Stop() override { source.Stop(); }
    bool IsPlaying() const override { return source.IsPlaying(); }
    void PlayOnce(const std::string& sound, float partOfVolume) override {
        source.volume = volume;
        source.PlayOnce(sound, partOfVolume);
    }

private:
    AudioSource source{Services::Audio()};
};

/// The element's place in pixels of the window.
Rect PixelsOf(const RectTransform& frame) {
    const Ref<Canvas> canvas = frame.object().GetComponentInParent<Canvas>();
    if (!canvas) return {};
    const auto corners = frame.WorldCorners();
    const Vec2 low = canvas->WorldToScreen(corners[0]), high = canvas->WorldToScreen(corners[2]);
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

void ConnectPages() {
    pagePorts->openBrowser = [](const std::string& address) { Services::Outside().browser->OpenOutside(address); };
    pagePorts->openSafeView = [](const std::string& address) { Services::Outside().browser->OpenSafeView(address); };
    pagePorts->openInside = [](RectTransform& frame) {
        return std::make_unique<DevicePage>(Services::Outside().browser->OpenInside(PixelsOf(frame)));
    };
    pagePorts->turnScreen = [](ScreenOrientation next) { Services::Outside().screen->Turn(HeldScreen(next)); };
}

void ConnectOwnSites() {
    ownSites->mainDomain = [] { return HV_Api::domain(); };
    ownSites->sessionToken = SessionToken;
    ownSites->profile = [] { return SecureMessage::StringCipher::Encrypt(HV_Requests::instance()->GetToken()); };
    ownSites->publicSite = HV_Api::web_Domain();
    while (ownSites->publicSite.ends_with('/')) ownSites->publicSite.pop_back();
    ownSites->fishingArticle = ownSites->publicSite + "/blog/fishing";
    ownSites->tutorialVideo = ownSites->publicSite + "/tutorial";
}

}  // namespace

void ConnectOutsideWorld() {
    ConnectPages();
    ConnectOwnSites();
    soundPorts->makeSource = [] { return std::make_shared<DeviceSound>(); };
    serverPorts->device = [] {
        const Device& device = Services::Outside().device;
        return DeviceFacts{device.id, device.system, device.model};
    };
}

}  // namespace harvale
