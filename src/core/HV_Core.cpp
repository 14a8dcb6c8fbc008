#include "core/HV_Core.h"

#include "core/PopupPanel.h"
#include "engine/base/GracePeriod.h"
#include "engine/base/ProcessValue.h"
#include "engine/host/Services.h"
#include "engine/platform/Platform.h"
#include "engine/text/Numbers.h"
#include "engine/ui/Pointer.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(HV_Core, Component)

bool HV_Core::IsPointerOverUIObject() {
    return Pointer::IsOverInterface();
}

std::vector<Ref<GameObject>> HV_Core::GetAllChildrenObjs(const GameObject& target) {
    return {target.children().begin(), target.children().end()};
}

void HV_Core::DestroyAllChildren(GameObject& target) {
    target.DestroyChildren();
}

void HV_Core::OpenLink(const std::string& url) {
    struct Opened {
        std::string url;
        GracePeriod gracePeriod;
    };
    static ProcessValue<Opened> last;
    if (last->url == url && !last->gracePeriod.IsOver()) return;
    last->url = url;
    last->gracePeriod.Begin();
    if (Services::Platform().browser->OpenOutside(url) || !PopupPanel::exists()) return;
    PopupPanel::instance()->SetMiniNotification("No browser was found to open " + url, PopupMessageType::FAILURE);
}

std::string HV_Core::ConvertToDecimals(float value, bool needToTrimAfterDecimals) {
    struct Unit {
        int64_t size;
        const char* letter;
    };
    const int64_t whole = Truncate(value);
    for (const Unit& unit : {Unit{1'000'000'000, "B"}, Unit{1'000'000, "M"}, Unit{1'000, "K"}}) {
        if (whole < unit.size) continue;
        if (needToTrimAfterDecimals) return NumberText(whole / unit.size) + unit.letter;
        return FormatNumber(double(value) / double(unit.size), "0.##") + unit.letter;
    }
    return needToTrimAfterDecimals ? NumberText(whole) : FormatNumber(double(value), "0.##");
}

Routine HV_Core::RequestWobble(Ref<GameObject> targetObj, float targetScale) {
    const float start = targetObj->transform.LocalScale().x, peak = 1.2F * targetScale;
    for (int step = 1; step <= 10; ++step) {
        targetObj->transform.SetLocalScale(Lerp(start, peak, float(step) / 10));
        co_await EndOfFrame();
        if (!targetObj) co_return;
    }
    targetObj->transform.SetLocalScale(targetScale);
}

}  // namespace harvale
