#pragma once
/// The sign-in scene: restores a stored session, or lets the player sign in, sign up or ask for a new password. Each of
/// these is a form of its own: `SignInForm`, `SignUpForm`, `NewPasswordForm`.

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "core/Cover.h"
#include "core/constants/StoredSettingsConst.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/world/Animator.h"
#include "server/Response.h"

namespace harvale {

struct AppUpdateData;
struct HV_Auth;

class HV_Authenticator : public SingletonMono<HV_Authenticator> {
    HARVALE_COMPONENT(HV_Authenticator)
public:
    static constexpr const char *TOKEN_KEY = HVAucthenticatorConst::TOKEN_KEY,
                                *UID_KEY = HVAucthenticatorConst::UID_KEY;

    /// The server's answer to this version of the game; none until it has come.
    std::shared_ptr<const AppUpdateData> GetAppUpdateData();
    Task<> LoadAppUpdateData();

    /// Enters the game at once when the device remembers a whole session; otherwise uncovers the pages.
    void AutoLogin();
    /// The login message of the app around the game: {"token": ..., "userId": ..., "playerId": ...}.
    void SendToEngine(std::string message);
    void ChangeApiDomain(int pdt);

    /// 0 forgot password, 0.5 sign in, 1 sign up.
    void RequestNavigateRegPage(float pageId);

    // --- What the forms share ---

    /// The button sends a form. What was said about the last try is over then.
    static void OnTry(Button& button, std::function<void()> send);
    /// Covers the pages while the server is asked, and lets their buttons rest.
    class [[nodiscard]] Busy {
    public:
        Busy();
        ~Busy();

    private:
        Ref<HV_Authenticator> page;
        Cover cover;
    };
    static void ShowMessage(const std::string& text);
    static void ShowFailure(const Response& reply);
    void StoreSession(const HV_Auth& session, bool isNewPlayer);
    void Enter(const HV_Auth& session);

    /// Once nobody sees the sheet any more, which has been switched off; never when it is switched on again before.
    static Routine OnceGone(Ref<GameObject> sheet, std::function<void()> call);
    /// One step at once, then one a second: "119s" to "00s", then `onEnd`.
    static Routine CountDown(Ref<Text> shown, std::function<void()> onEnd);
    /// Called once the password is readable, or hidden again: changes the eye beside it, and the player types on.
    static void VisiblePassword(InputField& field, Button& eye);
    static void PasteInto(InputField& field);

protected:
    void OnStart() override;

private:
    void ShowPages();
    void ToggleAllButtons(bool usable);
    void LoadLoadingScene(bool isAutoLogin);
    Routine LeaveScene(bool isAutoLogin);
    Routine NavigateRegPage(float pageId);

    std::shared_ptr<AppUpdateData> appUpdateData;
    RoutineId pageSlide;
    std::optional<Cover> onTheWay;  // into the game

    // What the scene sets
    float transitionTime = 0.5F;
    Needed<Text> appVersionTxt;
    Needed<GameObject> loadingPanel;
    std::vector<Ref<Button>> buttons;     ///< rest while the server is asked
    Needed<RectTransform> regScrollView;  ///< the pages side by side
    Ref<GameObject> initLoadImage, NUXSCROLL;
    Ref<Animator> fadeAnim;  ///< plays on "Start" while the player leaves for the game
};

}  // namespace harvale
