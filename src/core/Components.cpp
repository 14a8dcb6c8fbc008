#include "core/Components.h"

#include "core/AudioManager.h"
#include "core/CoverPicture.h"
#include "core/FadeInOutScript.h"
#include "core/FishingAudioManager.h"
#include "core/HV_Collector.h"
#include "core/HV_Core.h"
#include "core/HV_Timer.h"
#include "core/HyperlinkOpener.h"
#include "core/ImageLoadHelper.h"
#include "core/ImageLoader.h"
#include "core/LoadingScreenImage.h"
#include "core/LogToFile.h"
#include "core/NotificationSwipe.h"
#include "core/Panel.h"
#include "core/PanelAnimator.h"
#include "core/PanelShifter.h"
#include "core/PictureStore.h"
#include "core/PlatformMaintenancePanel.h"
#include "core/PopupPanel.h"
#include "core/ProgressSlider.h"
#include "core/SceneMusic.h"
#include "core/SeedingAudioManager.h"
#include "core/ShowMessage.h"
#include "core/StoredSettingsService.h"
#include "core/UIPanelScaller.h"
#include "core/WebBrowserPopup.h"
#include "core/WebView.h"
#include "core/effects/ArrowAnimation.h"
#include "core/effects/AutoDistruct.h"
#include "core/effects/FaceCamera.h"
#include "core/effects/GradientBuilder.h"
#include "core/effects/GradientCombos.h"
#include "core/effects/LightIntensityFade.h"
#include "core/effects/MaskInvert.h"
#include "core/effects/MeshCombiner.h"
#include "core/effects/MeshGenerator.h"
#include "core/effects/PositionObjects.h"
#include "core/effects/Rotate.h"
#include "core/effects/SpriteAnimator.h"
#include "core/effects/SpriteRendererCapture.h"
#include "core/effects/UiBlur.h"
#include "core/effects/VFXController.h"
#include "core/widgets/Amount.h"
#include "core/widgets/CanvasScalerUpdater.h"
#include "core/widgets/CardList.h"
#include "core/widgets/Confetti.h"
#include "core/widgets/FlipUi.h"
#include "core/widgets/FlowLayoutCustom.h"
#include "core/widgets/FormRePos_KB.h"
#include "core/widgets/FormRepos.h"
#include "core/widgets/GrindStats.h"
#include "core/widgets/IgnoresEarlyTaps.h"
#include "core/widgets/MoveBy.h"
#include "core/widgets/NeedText.h"
#include "core/widgets/PageSwipe.h"
#include "core/widgets/Pager.h"
#include "core/widgets/PressedByKey.h"
#include "core/widgets/PriceChange.h"
#include "core/widgets/QrTile.h"
#include "core/widgets/RetryStrip.h"
#include "core/widgets/ScrollViewButtonController.h"
#include "core/widgets/Steps.h"
#include "core/widgets/TabToggle.h"
#include "core/widgets/ToggleSwitch.h"
#include "core/widgets/TypewriterText.h"
#include "engine/video/VideoPlayer.h"

namespace harvale {

void RegisterCoreComponents() {
    RegisterComponents<CoverPicture, AudioManager, FadeInOutScript, FishingAudioManager, HV_Collector, HV_Core,
                       HV_Timer, HyperlinkOpener, ImageLoader, ImageLoadHelper, LoadingScreenImage, LogToFile,
                       NotificationSwipe, Panel, PanelAnimator, PanelShifter, PictureStore, PlatformMaintenancePanel,
                       PopupPanel, ProgressSlider, SceneMusic, SeedingAudioManager, ShowMessage, StoredSettingsService,
                       UIPanelScaller, WebBrowserPopup, WebView>();
    RegisterComponents<Amount, CanvasScalerUpdater, CardList, Confetti, FlipUi, FlowLayoutCustom, FormRePos_KB,
                       FormRepos, GrindStats, IgnoresEarlyTaps, MoveBy, NeedText, PageSwipe, Pager, PressedByKey,
                       PriceChange, QrTile, RetryStrip, ScrollViewButtonController, Steps, TabToggle, ToggleSwitch,
                       TypewriterText, VideoPlayer>();
    RegisterComponents<ArrowAnimation, AutoDistruct, FaceCamera, GradientBuilder, GradientCombos, LightIntensityFade,
                       MaskInvert, MeshCombiner, MeshGenerator, PositionObjects, Rotate, SpriteAnimator,
                       SpriteRendererCapture, UiBlur, VFXController>();
}

}  // namespace harvale
