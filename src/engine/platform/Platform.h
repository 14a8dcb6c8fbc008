#pragma once
/// The services outside the game, each behind a small interface:
///
///     Services::Platform().haptics->LightImpact();
///
/// `DesktopPlatform` is the real one, `RecordingPlatform` records the calls. Tests can replace any single service as
/// well.

#include <memory>

#include "engine/platform/Browser.h"
#include "engine/platform/ClipboardService.h"
#include "engine/platform/Device.h"
#include "engine/platform/EngineAnalytics.h"
#include "engine/platform/Haptics.h"
#include "engine/platform/InstallAttribution.h"
#include "engine/platform/LinkService.h"
#include "engine/platform/MailWriter.h"
#include "engine/platform/MobileAnalytics.h"
#include "engine/platform/PushService.h"
#include "engine/platform/ReviewPrompt.h"
#include "engine/platform/ScreenRotation.h"
#include "engine/platform/ShareSheet.h"
#include "engine/platform/SoftKeyboard.h"

namespace harvale {

/// No service is ever null. One that has no desktop version does nothing, or reports that it isn't there.
struct Platform {
    Device device;
    std::unique_ptr<Browser> browser;
    std::unique_ptr<MailWriter> mail;
    std::unique_ptr<ClipboardService> clipboard;
    std::unique_ptr<ShareSheet> share = std::make_unique<ShareSheet>();
    std::unique_ptr<PushService> push = std::make_unique<PushService>();
    std::unique_ptr<EngineAnalytics> analytics = std::make_unique<EngineAnalytics>();
    std::unique_ptr<MobileAnalytics> mobileAnalytics = std::make_unique<MobileAnalytics>();
    std::unique_ptr<InstallAttribution> attribution = std::make_unique<InstallAttribution>();
    std::unique_ptr<LinkService> links = std::make_unique<LinkService>();
    std::unique_ptr<ReviewPrompt> review = std::make_unique<ReviewPrompt>();
    std::unique_ptr<Haptics> haptics = std::make_unique<Haptics>();
    std::unique_ptr<SoftKeyboard> keyboard = std::make_unique<SoftKeyboard>();
    std::unique_ptr<ScreenRotation> screen = std::make_unique<ScreenRotation>();
};

}  // namespace harvale
