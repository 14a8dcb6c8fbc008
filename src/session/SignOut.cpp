// Signs the player out and returns to the sign-in scene.

#include "core/AudioManager.h"
#include "core/FadeInOutScript.h"
#include "core/constants/StoredSettingsConst.h"
#include "core/ports/ShownFarm.h"
#include "engine/host/Services.h"
#include "engine/storage/SettingsStore.h"
#include "server/records/Animals.h"
#include "server/records/Crops.h"
#include "server/records/Farm.h"
#include "session/AllAssetsData.h"
#include "session/FarmInit.h"
#include "session/LoadGameData.h"
#include "session/SessionEvents.h"

namespace harvale {
namespace {

constexpr int signInScene = 0;

}  // namespace

void LoadGameData::ForgetPlayer() {
    if (exists()) instance()->ReportSessionLength();
    onSignOut->Raise();
    if (AudioManager::exists()) AudioManager::instance()->ResetAudioSoundsSettings();
    SettingsStore& settings = Services::Settings();
    settings.DeleteAll();
    settings.SetInteger(StoredSettingsConst::NUX_SCROLL, 1);
    settings.SetInteger(StoredSettingsConst::GAME_INTRO, 0);
    settings.SetInteger(StoredSettingsConst::GAME_INTRO_WELCOME_BACK, 0);
    settings.Save();
}

/// Resets the shown farm and clears the catalogue's lists: after a visit the next player would see them.
void LoadGameData::ForgetFarm() {
    shownFarm = FarmType::PLAYER_FARM;
    FarmInit::currentTaskIndex = 0;
    FarmInit::isRedirectionFromRoseFarm = false;
    if (!AllAssetsData::exists()) return;
    FarmLists& lists = *AllAssetsData::instance();
    lists = {};
}

void LoadGameData::Logout() {
    // Ignores a second call: the player is already on his way to the sign-in scene.
    if (isSigningOut) return;
    isSigningOut = true;
    ForgetPlayer();
    BactToLogin();
}

void LoadGameData::BactToLogin() {
    if (isLeaving) return;
    isLeaving = true;
    StartRoutine(ReturnToSignIn());
}

Routine LoadGameData::ReturnToSignIn() {
    if (FadeInOutScript::exists()) FadeInOutScript::instance()->OpenAnimation();
    co_await RealSeconds(1.5);  // real time, as the game may be paused
    if (isSigningOut) ForgetFarm();
    World::Get().LoadScene(signInScene);
    GameObject::Destroy(Ref<GameObject>(object()));
}

}  // namespace harvale
