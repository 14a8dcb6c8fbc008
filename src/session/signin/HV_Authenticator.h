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
    /// Takes the login message of the app around the game: {"token": ..., "userId": ..., "playerId": ...}.
    void SendToEngine(std::string message);
    void ChangeApiDomain(int pdt);

    /// Slides to a page: 0 forgot password, 0.5 sign in, 1 sign up.
    void RequestNavigateRegPage(float pageId);

    // --- What the forms share ---

    /// Makes the button send a form. Each tap also hides the message about the last try.
    static void OnTry(Button& button, std::function<void()> send);
    /// Covers the pages and disables their buttons while the server is asked.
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

    /// Calls `call` when a sheet that was switched off has faded out, unless it is switched on again before.
    static Routine AfterFadeOut(Ref<GameObject> sheet, std::function<void()> call);
    /// Shows "119s" to "00s", one step a second, and then calls `onEnd`.
    static Routine CountDown(Ref<Text> shown, std::function<void()> onEnd);
    /// Call after the password was shown or hidden: changes the eye beside it, and the player can type on.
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
    std::optional<Cover> onTheWay;  // covers the page until the game opens

    // What the scene sets
    float transitionTime = 0.5F;
    Needed<Text> appVersionTxt;
    Needed<GameObject> loadingPanel;
    std::vector<Ref<Button>> buttons;     ///< disabled while the server is asked
    Needed<RectTransform> regScrollView;  ///< the pages side by side
    Ref<GameObject> initLoadImage, NUXSCROLL;
    Ref<Animator> fadeAnim;  ///< plays on "Start" while the player leaves for the game
};

}  // namespace harvale
