#include "farm/scene/Barn.h"

#include "core/HV_Collector.h"
#include "engine/world/Collider.h"
#include "farm/scene/GameManager.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(Barn, Component)

void Barn::AnimateDelivery(const GameObject& source, const std::string& assetId, int count, float above) {
    if (!exists()) return;
    const Ref<Collider> collider = source.GetComponent<Collider>();
    const float height = (collider ? collider->Height() : 0) + above;
    const Ref<HV_Collector> collector = GameManager::instance()->GetComponent<HV_Collector>();
    collector->RequestCollectResources(source.transform.Position(), instance()->transform().Position(), assetId, count,
                                       height);
}

}  // namespace harvale
