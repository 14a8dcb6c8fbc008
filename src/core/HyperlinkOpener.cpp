#include "core/HyperlinkOpener.h"

#include "core/PanelRegistry.h"
#include "core/WebView.h"
#include "core/constants/BillboardPanelCodeConst.h"
#include "core/constants/InfoNotesConst.h"
#include "core/constants/PanelNames.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(HyperlinkOpener, Component)

void HyperlinkOpener::OnStart() {
    if (const Ref<Text> label = GetComponent<Text>()) label->onLink.Add(&HyperlinkOpener::Open);
}

void HyperlinkOpener::Open(const std::string& link) {
    if (link != InfoNotesConst::OPEN_MININGPANEL_THROUGHLINK) {
        if (WebView::exists()) WebView::instance()->OpenWebView("Harvale", link);
        return;
    }
    PanelRegistry::Close(PanelNames::FARM_OBJECT_INFO);
    PanelRegistry::OpenByCode(BillboardPanelCodeConst::ASSET_MINING);
}

}  // namespace harvale
