#include "mining/DifficultyPage.h"

#include "core/WebView.h"
#include "server/records/LaunchData.h"
#include "session/AllAssetsData.h"

namespace harvale {

void OpenDifficultyPage() {
    const Shared<LaunchData> launchData = AllAssetsData::instance()->launchData;
    if (WebView::exists() && launchData)
        WebView::instance()->OpenWebView("Difficulty", launchData->settings.web_View_Urls.difficultyBlog);
}

}  // namespace harvale
