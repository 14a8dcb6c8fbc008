#include "app/TestHost.h"
#include "engine/scene/World.h"
#include "farm/avatar/AvatarTask.h"
#include "farm/avatar/AvatarAnimConst.h"
#include "farm/camera/CamMovement.h"
#include "farm/scene/FarmSetup.h"
namespace harvale {
TEST(Shots, All) {
    TestHost host({.hasSession = true});
    host.UntilScene("GameScene");
    host.Advance(5s);
    Ref<GameObject> plot;
    for (const auto& o : World::Get().FindAll<FarmSetup>().at(0)->GetPlacedObjects()) if (o && o->FindBelow("SeedingPointsHolder")) { plot = o; break; }
    const Vec3 point = plot->FindBelow("SeedingPointsHolder")->Child(0)->transform.Position();
    const Vec3 to = plot->transform.Position() - point;
    for (const char* a : {"seeding", "watering", "harvesting", "feeding", "sw_so", "sp_so_ht"}) {
        AvatarTask::instance()->tasks.push_back({.targetTfm = plot, .targetPos = point, .actionDir = to / glm::length(to), .animId = a, .action = [] {}});
        CamMovement::instance()->FocusCameraPos(point, true);
        CamMovement::instance()->ChangeCamZoom(22);
        if (std::string(a) == "seeding") { host.Advance(600ms); host.Shot("/tmp/avd/f_walk.png"); }
        while (AvatarTask::instance()->IsAvatarMoving() || !AvatarTask::instance()->avatarIsBusy) host.Frames(1);
        host.Advance(std::string(a) == "seeding" ? 1900ms : 1200ms);
        host.Shot(std::string("/tmp/avd/f_") + a + ".png");
        while (AvatarTask::instance()->avatarIsBusy) {
            host.Frames(1);
            if (std::string(a) == "seeding" && Ref<Animator>(AvatarTask::instance()->object().GetComponentInChildren<Animator>())->State() == "thumbsup") { host.Advance(500ms); host.Shot("/tmp/avd/f_thumb.png"); break; }
        }
        while (AvatarTask::instance()->avatarIsBusy) host.Frames(1);
    }
}
}
