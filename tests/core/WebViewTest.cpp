#include "core/WebView.h"

#include "core/CoreTest.h"
#include "core/PanelRegistry.h"
#include "core/constants/StoredSettingsConst.h"
#include "core/ports/LaunchFacts.h"
#include "core/ports/OwnSites.h"

namespace harvale {
namespace {

using Kind = PageEvent::Kind;

/// A phone that records which pages it is asked to show.
struct Phone {
    struct Page final : InsidePage {
        Phone& phone;
        explicit Page(Phone& phone) : phone(phone) { phone.page = this; }
        ~Page() override { phone.page = nullptr; }
        void Load(const std::string& address) override { phone.addresses.push_back(address); }
        std::optional<PageEvent> NextEvent() override {
            if (phone.events.empty()) return std::nullopt;
            const PageEvent event = phone.events.front();
            phone.events.erase(phone.events.begin());
            return event;
        }
        void Place(const Rect& frame) override { phone.frame = frame; }
        void ClearCache() override { ++phone.cacheCleared; }
        bool CanGoBack() const override { return phone.canGoBack; }
        void GoBack() override { ++phone.wentBack; }
    };
    struct Pages final : Browser {
        Phone& phone;
        explicit Pages(Phone& phone) : phone(phone) {}
        std::unique_ptr<InsidePage> OpenInside(const Rect& frame, InjectedScript injected) override {
            phone.frame = frame;
            phone.injected = injected;
            return std::make_unique<Page>(phone);
        }
        void OpenSafeView(const std::string& address) override { phone.safeAddresses.push_back(address); }
        bool OpenOutside(const std::string& address) override {
            phone.browserAddresses.push_back(address);
            return true;
        }
    };

    Page* page = nullptr;
    Rect frame;
    InjectedScript injected;
    std::vector<PageEvent> events;
    std::vector<std::string> addresses, safeAddresses, browserAddresses;
    int cacheCleared = 0, wentBack = 0;
    bool canGoBack = true;
};

struct WebViewTest : CoreTest {
    WebViewTest() {
        outside.browser = std::make_unique<Phone::Pages>(phone);
        ownSites->mainDomain = [] { return "https://api.farm.example/"; };
        ownSites->sessionToken = [] { return "abc.DEF-1"; };
        ownSites->profile = [] { return "ci+ph/er=="; };
        ownSites->publicSite = "https://farm.example";
        launchFacts->pages = {{"exchange", "https://trade.example/trading"},
                              {"funds", "https://trade.example/funds"},
                              {"blog", "https://farm.example/blog"},
                              {"store", "https://trade.example/store"}};
        view = MakeView("core/WebView");
    }
    WebView& Web() { return *WebView::instance(); }
    void Happens(PageEvent::Kind kind, int times = 1, const std::string& address = "") {
        phone.events.insert(phone.events.end(), size_t(times), {kind, address});
        Frame();
    }
    void PressBack() {
        Input::Get().PressKey("Back");
        Frame();
        Input::Get().ReleaseKey("Back");
        Frame();
    }

    Phone phone;
    Ref<GameObject> view;
};

TEST_F(WebViewTest, KnowsThePagesByTheirKeys) {
    struct Case {
        const char *path, *targetUrl, *title, *address;
    };
    for (const Case& c : std::initializer_list<Case>{
             {"exchange", "", "Exchange", "https://trade.example/trading?webView=1"},
             {"cornMarket", "", "Corn Market", "https://trade.example/trading/coftrx?webView=1"},
             {"Animal Feed", "", "Animal Feed", "https://farm.example/blog/animal-health?webView=1"},
             {"FAQ", "", "FAQ", "https://api.farm.example/faq?webView=1"},
             {"SH_Blog", "", "Super Hero", "https://farm.example/blog/harvale-superhero-abilities/"},
             {"deposit", "", "Deposit", "https://trade.example/funds?action=deposit&currency=&webView=1"},
             {"Difficulty", "", "", "Difficulty/?webView=1"},
             {"https://farm.example/blog/hens/", "", "", "https://farm.example/blog/hens/?webView=1"},
             {"News", "https://news.example/a?id=7", "News", "https://news.example/a?id=7&webView=1"},
             {"News", "https://news.example/a", "News", "https://news.example/a?webView=1"},
         }) {
        Web().OpenWebView(c.path, c.targetUrl);
        EXPECT_EQ(TextOf(view, "PageTitle"), c.title) << c.path;
        EXPECT_EQ(phone.addresses.back(), c.address) << c.path;
    }
}

TEST_F(WebViewTest, SaysWhereThePageIsWhileItIsNotHere) {
    Web().OpenBlog();
    const auto canTryAgain = [&] { return view->FindDescendant("TryAgainBtn")->IsActive(); };
    Happens(Kind::Outside);
    EXPECT_EQ(TextOf(view, "PageWords"), "This page is open in your browser.");
    Happens(Kind::Refused);
    EXPECT_EQ(TextOf(view, "PageWords"), "This page could not be opened.");
    EXPECT_FALSE(canTryAgain());

    Happens(Kind::Failed);
    EXPECT_TRUE(canTryAgain());
    view->FindDescendant("TryAgainBtn")->GetComponent<Button>()->Press();
    EXPECT_FALSE(canTryAgain());
    EXPECT_THAT(phone.addresses, testing::ElementsAre("https://farm.example/blog?webView=1", phone.addresses[0]));
}

TEST_F(WebViewTest, TellsOnlyTheGamesOwnPagesWhoThePlayerIs) {
    launchFacts->pages.emplace_back("local", "http://127.0.0.1:8090/pages");
    launchFacts->pages.emplace_back("readable", "http://farm.example/old");
    Web().OpenExchangePage();
    EXPECT_EQ(settings.GetText(NewInAppComsConst::IS_VISITED_EXCHANGE), "true");
    EXPECT_EQ(phone.injected.script, "localStorage.setItem('authToken','abc.DEF-1');");
    EXPECT_THAT(phone.injected.origins, testing::ElementsAre("http://127.0.0.1:8090", "https://api.farm.example",
                                                             "https://farm.example", "https://trade.example"));
    Web().CloseWeb();
    ownSites->sessionToken = [] { return "');steal('"; };
    Web().OpenExchangePage();
    EXPECT_EQ(phone.injected.script, R"(localStorage.setItem('authToken','\x27\x29\x3bsteal\x28\x27');)");
}

TEST_F(WebViewTest, GoesBackAndCloses) {
    Web().OpenWalletPage();
    EXPECT_TRUE(Web().HasPage());
    EXPECT_EQ(outside.screen->Current(), ScreenOrientation::Portrait);
    EXPECT_GT(phone.frame.width, 1000);
    Happens(Kind::Started);
    PressBack();
    EXPECT_FALSE(Web().HasPage());
    EXPECT_FALSE(Web().isWebViewOpen());
    EXPECT_EQ(phone.page, nullptr);
    EXPECT_EQ(phone.cacheCleared, 1);
    EXPECT_EQ(outside.screen->Current(), ScreenOrientation::Automatic);

    Web().OpenWalletPage();
    Happens(Kind::Started, 4);
    Happens(Kind::BackKey);
    EXPECT_EQ(phone.wentBack, 1);
    Web().OpenBlog();
    PressBack();
    PressBack();
    EXPECT_EQ(phone.wentBack, 3) << "the blog goes back as long as it can";
    Happens(Kind::Closed);
    EXPECT_FALSE(Web().isWebViewOpen());
}

TEST_F(WebViewTest, APageEndsWithItsScene) {
    Web().OpenWalletPage();
    Frame();
    GoTo("Elsewhere");
    EXPECT_EQ(phone.page, nullptr);
    EXPECT_EQ(phone.cacheCleared, 1);
    EXPECT_EQ(outside.screen->Current(), ScreenOrientation::Automatic)
        << "the next scene isn't made for an upright screen";
}

TEST_F(WebViewTest, ItsButtonsCanBeTappedOnAnUprightPhone) {
    Screen::SetSize({1080, 2400});
    Web().OpenWalletPage();
    Frame();
    Frame();
    const auto corners = view->FindDescendant("Close_button")->rect()->WorldCorners();
    EXPECT_GT(corners[2].x - corners[0].x, 70);
    EXPECT_LT(corners[2].x, 1080);
    EXPECT_GT(phone.frame.width, 850);
}

TEST_F(WebViewTest, MakesRoomForMessages) {
    Web().OpenWalletPage();
    Frame();
    const Rect usual = phone.frame;
    const auto json = R"({"name": "Message", "rect": {"size": [300, 300]}, "Image": {}, "Raycaster": {},
                          "Canvas": {"overridesOrder": true, "order": 900}})";
    const Ref<GameObject> message = GameObject::Clone(*SceneFile::Parse(*JsonValue::Parse(json)), canvas);
    Frame();
    EXPECT_EQ(phone.frame, Rect{}) << "the player could not answer it";
    message->SetActive(false);
    Frame();
    EXPECT_EQ(phone.frame, usual);
}

TEST_F(WebViewTest, TheKeyThatClosesAMessageBelongsToTheMessageAlone) {
    Web().OpenWalletPage();
    const auto json = R"({"name": "Message", "rect": {"size": [300, 300]}, "Image": {}, "Raycaster": {}, "Button": {},
                          "PressedByKey": {"key": "Back"}, "Canvas": {"overridesOrder": true, "order": 900}})";
    const Ref<GameObject> message = GameObject::Clone(*SceneFile::Parse(*JsonValue::Parse(json)), canvas);
    message->GetComponent<Button>()->onClick.Add([message] { message->SetActive(false); });
    Frame();
    PressBack();
    EXPECT_FALSE(message->IsActive());
    EXPECT_TRUE(Web().HasPage());
    PressBack();
    EXPECT_FALSE(Web().HasPage());
}

TEST_F(WebViewTest, ABrokenLinkIsWhatIsTriedAgain) {
    Web().OpenWalletPage();
    Happens(Kind::Started);
    Happens(Kind::Failed, 1, "https://trade.example/broken");
    view->FindDescendant("TryAgainBtn")->GetComponent<Button>()->Press();
    EXPECT_EQ(phone.addresses.back(), "https://trade.example/broken");
}

TEST_F(WebViewTest, HandsTheSessionToTheSafeViewInEncipheredForm) {
    StartAs(PlatformKind::Android);
    int profileReads = 0;
    Web().onSafeViewClosed.Add([&] { ++profileReads; });
    Web().OpenDeposit("USDT");
    Advance(0.1);
    EXPECT_THAT(phone.safeAddresses,
                testing::ElementsAre("https://trade.example/funds?action=deposit&currency=usdt&webView=1&webView=1"
                                     "&profile=ci%2Bph%2Fer%3D%3D"));
    for (const bool isPaused : {true, false, true, false}) world.Pause(isPaused);
    EXPECT_EQ(profileReads, 1);

    Web().OpenInGameSafeBrowser("News", "https://news.example/a");
    Advance(0.1);
    EXPECT_EQ(phone.safeAddresses.back(), "https://news.example/a?webView=1");

    ownSites->profile = [] { return std::optional<std::string>(); };
    Web().OpenInGameSafeBrowser("https://trade.example/kyc", "");
    Advance(0.1);
    EXPECT_EQ(phone.safeAddresses.back(), "https://trade.example/kyc?webView=1");
}

TEST_F(WebViewTest, ShowsThePageInsideWithoutASafeView) {
    int profileReads = 0;
    Web().onSafeViewClosed.Add([&] { ++profileReads; });
    Web().OpenDeposit("USDT");
    Advance(0.1);
    EXPECT_EQ(TextOf(view, "PageTitle"), "Deposit USDT");
    EXPECT_TRUE(phone.addresses.back().ends_with("?action=deposit&currency=usdt&webView=1&webView=1"));
    EXPECT_EQ(profileReads, 0);
    Web().CloseWeb();
    Web().OpenWalletPage();
    Web().CloseWeb();
    EXPECT_EQ(profileReads, 1) << "only that page may have changed it";
}

TEST_F(WebViewTest, IphonesLeaveTheGameForShopAndExchange) {
    StartAs(PlatformKind::Ios);
    const Ref<GameObject> popup = MakeView("core/BrowserPopup");
    const auto press = [&](const char* button) { popup->FindDescendant(button)->GetComponent<Button>()->Press(); };
    Web().OpenStorePage();
    EXPECT_TRUE(popup->Find("Holder")->IsActive());
    Advance(0.5);
    Input::Get().PressKey("Escape");
    Advance(0.5);
    EXPECT_FALSE(popup->Find("Holder")->IsActive());
    Web().OpenAssetMarket("hvx");
    press("ContinueBtn");
    EXPECT_THAT(phone.browserAddresses, testing::ElementsAre("https://trade.example/trading/hvx"));
    EXPECT_TRUE(phone.addresses.empty());
}

TEST_F(WebViewTest, LinksInTextsOpenPages) {
    const auto text = R"({"name": "Note", "rect": {"size": [600, 60]}, "HyperlinkOpener": {},
                          "Text": {"text": "<link=\"https://farm.example/hens\">About hens</link>", "align": "MiddleCenter"}})";
    GameObject::Clone(*SceneFile::Parse(*JsonValue::Parse(text)), canvas);
    Frame();
    TapMiddle();
    EXPECT_THAT(phone.addresses, testing::ElementsAre("https://farm.example/hens?webView=1"));
    EXPECT_EQ(TextOf(view, "PageTitle"), "Harvale");
}

}  // namespace
}  // namespace harvale
