#include "lobby/settings/HowToPlayUi.h"

#include "core/HV_Core.h"
#include "core/ImageLoadHelper.h"
#include "core/constants/BillboardPanelCodeConst.h"
#include "server/records/LaunchData.h"
#include "session/AllAssetsData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(HowToPlayUi, Panel, videos)
HARVALE_DEFINE_COMPONENT(VideoCard, Component, videoImage, videoTitle, videoDuration, videoPlay)

RegisteredPanel HowToPlayUi::Registration() {
    RegisteredPanel entry = Panel::Registration();
    entry.codes = {{BillboardPanelCodeConst::HOW_TO_PLAY, [this] { Open(); }}};
    return entry;
}

void HowToPlayUi::OnOpened() {
    videos->Show<VideoCard>(AllAssetsData::instance()->launchData->settings.youtube_tutorials.list,
                            [](VideoCard& card, const TutorialItem& video) { card.Show(video); });
}

void VideoCard::Show(const TutorialItem& video) {
    videoTitle->SetText(video.title);
    videoDuration->SetText(video.duration);
    ImageLoadHelper::LoadImage(video.imageUrl, videoImage, 0, true);
    videoPlay->onClick.RemoveAll();
    videoPlay->onClick.Add([address = video.videoUrl] { HV_Core::OpenLink(address); });
}

}  // namespace harvale
