#include "core/HV_Collector.h"

#include "core/HV_Core.h"
#include "core/ImageLoadHelper.h"
#include "core/ports/Session.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/scene/SceneFile.h"
#include "engine/world/ParticleSystem.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(HV_Collector, Component, collectExtractTemplate, collectingSpeed, y_offset, height, scatterDis)

namespace {

void ShowPicture(const GameObject& item, const std::shared_ptr<const Picture>& picture) {
    const Ref<ParticleSystem> particles = item.GetComponentInChildren<ParticleSystem>();
    if (!particles) return;
    particles->SetPicture(picture);
    particles->startColor = particles->endColor = Color();
}

}  // namespace

void HV_Collector::RequestCollectResources(Vec3 pointA, Vec3 pointB, const std::string& assetId, int amount,
                                           float yOff) {
    height = y_offset + yOff;
    CollectResources(pointA, pointB, assetId, amount);
}

void HV_Collector::CollectResources(Vec3 pointA, Vec3 pointB, const std::string& assetId, int amount) {
    StartRoutine(Collect(MakeItems(pointA, assetId, amount), pointA, pointB));
}

HV_Collector::Items HV_Collector::MakeItems(Vec3 place, const std::string& assetId, int amount) const {
    const auto picture = ImageLoadHelper::GetSprite(sessionPort.assetPicture(assetId));
    Items items;
    for (int i = 0; i < amount; ++i) {
        const Ref<GameObject> item = SceneFile::Make(collectExtractTemplate);
        if (!item) break;
        item->transform.SetPosition(place);
        item->transform.Rotate({0, 0, Random::Shared().Range(-180.F, 180.F)});
        if (picture) ShowPicture(*item, picture);
        items.push_back(item);
    }
    return items;
}

std::vector<Vec3> HV_Collector::PointsOnSphere(int n, int radius) const {
    constexpr float goldenAngle = 2.3999631F;
    std::vector<Vec3> points;
    for (int i = 0; i < n; ++i) {
        const float angle = float(i) * goldenAngle, step = 2 / float(n);
        const float y = step * 0.5F + (step * float(i) - 1);
        const float r = std::sqrt(1 - y * y) * float(radius);
        points.emplace_back(std::cos(angle) * r, y + height, std::sin(angle) * r);
    }
    return points;
}

Routine HV_Collector::Collect(Items items, Vec3 pointA, Vec3 pointB) {
    constexpr int scatterFrames = 20;
    const std::vector<Vec3> offsets = PointsOnSphere(int(items.size()), scatterDis);
    for (int frame = 1; frame <= scatterFrames; ++frame) {
        for (size_t i = 0; i < items.size(); ++i) {
            items[i]->transform.SetPosition(pointA + offsets[i] * (float(frame) / scatterFrames));
        }
        co_await EndOfFrame();
    }
    for (const Ref<GameObject>& item : items) StartRoutine(HV_Core::RequestWobble(item, 1));
    co_await RealSeconds(0.5);
    while (!items.empty()) {
        MoveTowards(items, pointB);
        co_await EndOfFrame();
    }
}

void HV_Collector::MoveTowards(Items& items, Vec3 target) const {
    const float step = collectingSpeed * Clock::Get().SmoothedFrameSeconds();
    std::erase_if(items, [&](const Ref<GameObject>& item) {
        if (!item) return true;
        const Vec3 place = item->transform.Position();
        if (place == target) {
            GameObject::Destroy(item);
            return true;
        }
        item->transform.SetPosition(harvale::MoveTowards(place, target, step));
        return false;
    });
}

}  // namespace harvale
