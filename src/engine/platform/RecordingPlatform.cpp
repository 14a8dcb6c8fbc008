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

/// A service that notes its calls.
template <class Service>
class Noted : public Service {
public:
    explicit Noted(RecordingPlatform& platform) : platform(platform) {}

protected:
    RecordingPlatform& platform;
};

class NotedPage final : public Noted<InsidePage> {
public:
    NotedPage(RecordingPlatform& platform, PageGreeting greeting) : Noted(platform), greeting(std::move(greeting)) {
        platform.openPage = this;
    }
    ~NotedPage() override {
        if (platform.openPage == this) platform.openPage = nullptr;
        platform.Note("page", {{"do", "close"}});
    }
    void Load(const std::string& address) override {
        visited.push_back(address);
        Show();
    }
    std::optional<PageEvent> NextEvent() override {
        return started.empty() ? std::nullopt : std::optional(PageEvent{PageEvent::Kind::Started, TakeFirst()});
    }
    void RunScript(const std::string& script) override { platform.Note("page", {{"script", script}}); }
    bool CanGoBack() const override { return visited.size() > 1; }
    void GoBack() override {
        if (!CanGoBack()) return;
        visited.pop_back();
        Show();
    }

private:
    void Show() {
        const std::string& address = visited.back();
        platform.Note("page", {{"url", address}});
        const auto isOwn = [&](const std::string& origin) { return (address + "/").starts_with(origin + "/"); };
        if (std::any_of(greeting.origins.begin(), greeting.origins.end(), isOwn)) RunScript(greeting.script);
        started.push_back(address);
    }
    std::string TakeFirst() {
        std::string first = std::move(started.front());
        started.erase(started.begin());
        return first;
    }
    const PageGreeting greeting;
    std::vector<std::string> visited, started;
};

class NotedBrowser final : public Noted<Browser> {
public:
    using Noted::Noted;
    std::unique_ptr<InsidePage> OpenInside(const Rect&, PageGreeting greeting) override {
        return std::make_unique<NotedPage>(platform, std::move(greeting));
    }
    void OpenSafeView(const std::string& address) override { platform.Note("safe page", {{"url", address}}); }
    bool OpenOutside(const std::string& address) override {
        platform.Note("browser", {{"url", address}});
        return true;
    }
};

class NotedShareSheet final : public Noted<ShareSheet> {
public:
    using Noted::Noted;
    bool IsInstalled(const std::string& app) const override {
        return std::count(platform.installedApps.begin(), platform.installedApps.end(), app) > 0;
    }
    void Share(const SharedThing& thing) override {
        platform.Note("share",
                      {{"text", thing.text}, {"subject", thing.subject}, {"file", thing.file}, {"app", thing.app}});
    }
};

class NotedMailWriter final : public Noted<MailWriter> {
public:
    using Noted::Noted;
    void Write(const MailDraft& draft) override {
        platform.Note("mail", {{"address", draft.address},
                               {"subject", draft.subject},
                               {"text", draft.text},
                               {"files", Texts(draft.files)}});
    }
};

class NotedClipboard final : public Noted<ClipboardService> {
public:
    using Noted::Noted;
    std::string Read() const override { return platform.copiedText; }
    void Write(const std::string& text) override {
        platform.copiedText = text;
        platform.Note("clipboard", {{"text", text}});
    }
};

class NotedPush final : public Noted<PushService> {
public:
    using Noted::Noted;
    void RequireConsent(bool isRequired) override {
        platform.Note("push", {{"do", "require consent"}, {"on", isRequired}});
    }
    void Start(const std::string& appId) override { platform.Note("push", {{"do", "start"}, {"app", appId}}); }
    PushSubscription Subscription() const override { return platform.subscription; }
    TextPairs Tags() const override { return platform.tags; }
    void AddEmail(const std::string& address) override {
        platform.Note("push", {{"do", "add email"}, {"email", address}});
    }
    void LogOut() override { platform.Note("push", {{"do", "log out"}}); }
};

class NotedAnalytics final : public Noted<EngineAnalytics> {
public:
    using Noted::Noted;
    void Start(const std::string& environment, Answer answer) override {
        platform.Note("analytics", {{"do", "start"}, {"environment", environment}});
        EngineAnalytics::Start(environment, std::move(answer));
    }
    void SendEvent(const std::string& name, const JsonValue& parameters) override {
        platform.Note("analytics", {{"event", name}, {"parameters", parameters}});
    }
    void SendTransaction(const JsonValue& transaction) override {
        platform.Note("analytics", {{"transaction", transaction}});
    }
    void Flush() override { platform.Note("analytics", {{"do", "flush"}}); }
};

class NotedMobileAnalytics final : public Noted<MobileAnalytics> {
public:
    using Noted::Noted;
    void SendEvent(const std::string& name, const std::string& parameter, const JsonValue& value) override {
        JsonValue::Object parameters;
        if (!parameter.empty()) parameters.emplace_back(parameter, value);
        platform.Note("mobile analytics", {{"event", name}, {"parameters", std::move(parameters)}});
    }
    void SetUserProperty(const std::string& name, const std::string& value) override {
        platform.Note("mobile analytics", {{"property", name}, {"value", value}});
    }
};

class NotedAttribution final : public Noted<InstallAttribution> {
public:
    using Noted::Noted;
    void Start(const std::string&, const std::string& appId) override {
        platform.Note("attribution", {{"do", "start"}, {"app", appId}});
    }
    void SetUser(const std::string& userId, const std::vector<std::string>& emails) override {
        platform.Note("attribution", {{"user", userId}, {"emails", Texts(emails)}});
    }
    void SendEvent(const std::string& name, const TextPairs& parameters) override {
        platform.Note("attribution", {{"event", name}, {"parameters", Table(parameters)}});
    }
};

class NotedLinks final : public Noted<LinkService> {
public:
    using Noted::Noted;
    void Shorten(const std::string& longLink, std::function<void(const ShortLink&)> answer) override {
        platform.Note("links", {{"do", "shorten"}, {"url", longLink}});
        LinkService::Shorten(longLink, std::move(answer));
    }
};

class NotedReview final : public Noted<ReviewPrompt> {
public:
    using Noted::Noted;
    void Request(std::function<void(bool)> answer) override {
        platform.Note("review", {{"do", "request"}});
        answer(true);
    }
    void Launch(std::function<void(const std::string&)> answer) override {
        platform.Note("review", {{"do", "launch"}});
        answer("");
    }
};

class NotedHaptics final : public Noted<Haptics> {
public:
    using Noted::Noted;
    void Vibrate() override { platform.Note("haptics", {{"do", "vibrate"}}); }
    void LightImpact() override { platform.Note("haptics", {{"do", "light impact"}}); }
};

class SetKeyboard final : public Noted<SoftKeyboard> {
public:
    using Noted::Noted;
    bool IsVisible() const override { return platform.keyboardHeight > 0; }
    float Height() const override { return platform.keyboardHeight; }
};

class NotedRotation final : public Noted<ScreenRotation> {
public:
    using Noted::Noted;
    void Turn(HeldScreen next) override {
        constexpr const char* names[] = {"portrait", "landscape", "automatic"};
        platform.Note("screen", {{"turn", names[int(next)]}});
        ScreenRotation::Turn(next);
    }
};

}  // namespace

RecordingPlatform::RecordingPlatform(const std::string& dataFolder) {
    device = Device::Read(dataFolder);
    browser = std::make_unique<NotedBrowser>(*this);
    mail = std::make_unique<NotedMailWriter>(*this);
    clipboard = std::make_unique<NotedClipboard>(*this);
    share = std::make_unique<NotedShareSheet>(*this);
    push = std::make_unique<NotedPush>(*this);
    analytics = std::make_unique<NotedAnalytics>(*this);
    mobileAnalytics = std::make_unique<NotedMobileAnalytics>(*this);
    attribution = std::make_unique<NotedAttribution>(*this);
    links = std::make_unique<NotedLinks>(*this);
    review = std::make_unique<NotedReview>(*this);
    haptics = std::make_unique<NotedHaptics>(*this);
    keyboard = std::make_unique<SetKeyboard>(*this);
    screen = std::make_unique<NotedRotation>(*this);
}

void RecordingPlatform::Note(const char* service, JsonValue::Object facts) {
    facts.insert(facts.begin(), {"to", service});
    calls.emplace_back(std::move(facts));
}

}  // namespace harvale
