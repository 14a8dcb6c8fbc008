#include "core/Components.h"

#include "core/AudioManager.h"
#include "core/CoverPicture.h"
#include "core/FadeInOutScript.h"
#include "core/FishingAudioManager.h"
#include "core/HV_Collector.h"
#include "core/HV_Core.h"
#include "core/HV_Timer.h"
#include "core/HidesBehindToast.h"
#include "core/HyperlinkOpener.h"
#include "core/ImageLoadHelper.h"
#include "core/LoadingScreenImage.h"
#include "core/NotificationSwipe.h"
#include "core/PanelAnimator.h"
#include "core/PanelShifter.h"
#include "core/PictureStore.h"
#include "core/PlatformMaintenancePanel.h"
#include "core/PopupPanel.h"
#include "core/ProgressSlider.h"
#include "core/SeedingAudioManager.h"
#include "core/ShowMessage.h"
#include "core/StoredSettingsService.h"
#include "core/UIPanelScaller.h"
#include "core/WebBrowserPopup.h"
#include "core/WebView.h"

namespace harvale {

void RegisterCoreComponents() {
    RegisterComponents<CoverPicture, AudioManager, FadeInOutScript, FishingAudioManager, HidesBehindToast, HV_Collector, HV_Core,
                       HV_Timer, HyperlinkOpener, ImageLoadHelper, LoadingScreenImage, NotificationSwipe, PanelAnimator,
                       PanelShifter, PictureStore, PlatformMaintenancePanel, PopupPanel, ProgressSlider,
                       SeedingAudioManager, ShowMessage, StoredSettingsService, UIPanelScaller, WebBrowserPopup,
                       WebView>();
}

}  // namespace harvale
