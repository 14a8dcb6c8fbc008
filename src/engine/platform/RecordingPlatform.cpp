#include "engine/platform/RecordingPlatform.h"

#include <algorithm>

namespace harvale {
namespace {

JsonValue Table(const TextPairs& pairs) {
    JsonValue::Object table;
    for (const auto& [name, value] : pairs) table.emplace_back(name, value);
    return table;
}

JsonValue Texts(const std::vector<std::string>& texts) {
    return JsonValue::List(texts.begin(), texts.end());
}

/// A fake service that records its calls.
template <class Service>
class RecordingService : public Service {
public:
    explicit RecordingService(RecordingPlatform& platform) : platform(platform) {}

protected:
    RecordingPlatform& platform;
};

class RecordingPage final : public RecordingService<InsidePage> {
public:
    RecordingPage(RecordingPlatform& platform, InjectedScript injected)
        : RecordingService(platform), injected(std::move(injected)) {
        platform.openPage = this;
    }
    ~RecordingPage() override {
        if (platform.openPage == this) platform.openPage = nullptr;
        platform.Record("page", {{"do", "close"}});
    }
    void Load(const std::string& address) override {
        visited.push_back(address);
        Show();
    }
    std::optional<PageEvent> NextEvent() override {
        return started.empty() ? std::nullopt : std::optional(PageEvent{PageEvent::Kind::Started, TakeFirst()});
    }
    void RunScript(const std::string& script) override { platform.Record("page", {{"script", script}}); }
    bool CanGoBack() const override { return visited.size() > 1; }
    void GoBack() override {
        if (!CanGoBack()) return;
        visited.pop_back();
        Show();
    }

private:
    void Show() {
        const std::string& address = visited.back();
        platform.Record("page", {{"url", address}});
        const auto isOwn = [&](const std::string& origin) { return (address + "/").starts_with(origin + "/"); };
        if (std::any_of(injected.origins.begin(), injected.origins.end(), isOwn)) RunScript(injected.script);
        started.push_back(address);
    }
    std::string TakeFirst() {
        std::string first = std::move(started.front());
        started.erase(started.begin());
        return first;
    }
    const InjectedScript injected;
    std::vector<std::string> visited, started;
};

class RecordingBrowser final : public RecordingService<Browser> {
public:
    using RecordingService::RecordingService;
    std::unique_ptr<InsidePage> OpenInside(const Rect&, InjectedScript injected) override {
        return std::make_unique<RecordingPage>(platform, std::move(injected));
    }
    void OpenSafeView(const std::string& address) override { platform.Record("safe page", {{"url", address}}); }
    bool OpenOutside(const std::string& address) override {
        platform.Record("browser", {{"url", address}});
        return true;
    }
};

class RecordingShareSheet final : public RecordingService<ShareSheet> {
public:
    using RecordingService::RecordingService;
    bool IsInstalled(const std::string& app) const override {
        return std::count(platform.installedApps.begin(), platform.installedApps.end(), app) > 0;
    }
    void Share(const SharedThing& thing) override {
        platform.Record("share",
                        {{"text", thing.text}, {"subject", thing.subject}, {"file", thing.file}, {"app", thing.app}});
    }
};

class RecordingMailWriter final : public RecordingService<MailWriter> {
public:
    using RecordingService::RecordingService;
    void Write(const MailDraft& draft) override {
        platform.Record("mail", {{"address", draft.address},
                                 {"subject", draft.subject},
                                 {"text", draft.text},
                                 {"files", Texts(draft.files)}});
    }
};

class RecordingClipboard final : public RecordingService<ClipboardService> {
public:
    using RecordingService::RecordingService;
    std::string Read() const override { return platform.copiedText; }
    void Write(const std::string& text) override {
        platform.copiedText = text;
        platform.Record("clipboard", {{"text", text}});
    }
};

class RecordingPush final : public RecordingService<PushService> {
public:
    using RecordingService::RecordingService;
    void RequireConsent(bool isRequired) override {
        platform.Record("push", {{"do", "require consent"}, {"on", isRequired}});
    }
    void Start(const std::string& appId) override { platform.Record("push", {{"do", "start"}, {"app", appId}}); }
    PushSubscription Subscription() const override { return platform.subscription; }
    TextPairs Tags() const override { return platform.tags; }
    void AddEmail(const std::string& address) override {
        platform.Record("push", {{"do", "add email"}, {"email", address}});
    }
    void LogOut() override { platform.Record("push", {{"do", "log out"}}); }
};

class RecordingAnalytics final : public RecordingService<EngineAnalytics> {
public:
    using RecordingService::RecordingService;
    void Start(const std::string& environment, Answer answer) override {
        platform.Record("analytics", {{"do", "start"}, {"environment", environment}});
        EngineAnalytics::Start(environment, std::move(answer));
    }
    void SendEvent(const std::string& name, const JsonValue& parameters) override {
        platform.Record("analytics", {{"event", name}, {"parameters", parameters}});
    }
    void SendTransaction(const JsonValue& transaction) override {
        platform.Record("analytics", {{"transaction", transaction}});
    }
    void Flush() override { platform.Record("analytics", {{"do", "flush"}}); }
};

class RecordingMobileAnalytics final : public RecordingService<MobileAnalytics> {
public:
    using RecordingService::RecordingService;
    void SendEvent(const std::string& name, const std::string& parameter, const JsonValue& value) override {
        JsonValue::Object parameters;
        if (!parameter.empty()) parameters.emplace_back(parameter, value);
        platform.Record("mobile analytics", {{"event", name}, {"parameters", std::move(parameters)}});
    }
    void SetUserProperty(const std::string& name, const std::string& value) override {
        platform.Record("mobile analytics", {{"property", name}, {"value", value}});
    }
};

class RecordingAttribution final : public RecordingService<InstallAttribution> {
public:
    using RecordingService::RecordingService;
    void Start(const std::string&, const std::string& appId) override {
        platform.Record("attribution", {{"do", "start"}, {"app", appId}});
    }
    void SetUser(const std::string& userId, const std::vector<std::string>& emails) override {
        platform.Record("attribution", {{"user", userId}, {"emails", Texts(emails)}});
    }
    void SendEvent(const std::string& name, const TextPairs& parameters) override {
        platform.Record("attribution", {{"event", name}, {"parameters", Table(parameters)}});
    }
};

class RecordingLinks final : public RecordingService<LinkService> {
public:
    using RecordingService::RecordingService;
    void Shorten(const std::string& longLink, std::function<void(const ShortLink&)> answer) override {
        platform.Record("links", {{"do", "shorten"}, {"url", longLink}});
        LinkService::Shorten(longLink, std::move(answer));
    }
};

class RecordingReview final : public RecordingService<ReviewPrompt> {
public:
    using RecordingService::RecordingService;
    void Request(std::function<void(bool)> answer) override {
        platform.Record("review", {{"do", "request"}});
        answer(true);
    }
    void Launch(std::function<void(const std::string&)> answer) override {
        platform.Record("review", {{"do", "launch"}});
        answer("");
    }
};

class RecordingHaptics final : public RecordingService<Haptics> {
public:
    using RecordingService::RecordingService;
    void Vibrate() override { platform.Record("haptics", {{"do", "vibrate"}}); }
    void LightImpact() override { platform.Record("haptics", {{"do", "light impact"}}); }
};

class SetKeyboard final : public RecordingService<SoftKeyboard> {
public:
    using RecordingService::RecordingService;
    bool IsVisible() const override { return platform.keyboardHeight > 0; }
    float Height() const override { return platform.keyboardHeight; }
};

class RecordingRotation final : public RecordingService<ScreenRotation> {
public:
    using RecordingService::RecordingService;
    void Turn(ScreenOrientation next) override {
        constexpr const char* names[] = {"portrait", "landscape", "automatic"};
        platform.Record("screen", {{"turn", names[int(next)]}});
        ScreenRotation::Turn(next);
    }
};

}  // namespace

RecordingPlatform::RecordingPlatform(const std::string& dataFolder) {
    device = Device::Read(dataFolder);
    browser = std::make_unique<RecordingBrowser>(*this);
    mail = std::make_unique<RecordingMailWriter>(*this);
    clipboard = std::make_unique<RecordingClipboard>(*this);
    share = std::make_unique<RecordingShareSheet>(*this);
    push = std::make_unique<RecordingPush>(*this);
    analytics = std::make_unique<RecordingAnalytics>(*this);
    mobileAnalytics = std::make_unique<RecordingMobileAnalytics>(*this);
    attribution = std::make_unique<RecordingAttribution>(*this);
    links = std::make_unique<RecordingLinks>(*this);
    review = std::make_unique<RecordingReview>(*this);
    haptics = std::make_unique<RecordingHaptics>(*this);
    keyboard = std::make_unique<SetKeyboard>(*this);
    screen = std::make_unique<RecordingRotation>(*this);
}

void RecordingPlatform::Record(const char* service, JsonValue::Object facts) {
    facts.insert(facts.begin(), {"to", service});
    calls.emplace_back(std::move(facts));
}

}  // namespace harvale
