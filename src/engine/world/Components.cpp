#include "engine/world/Components.h"

#include "engine/world/Animator.h"
#include "engine/world/Atmosphere.h"
#include "engine/world/Body.h"
#include "engine/world/CameraView.h"
#include "engine/world/Collider.h"
#include "engine/world/LineView.h"
#include "engine/world/ModelView.h"
#include "engine/world/NavigationAgent.h"
#include "engine/world/NavigationSurface.h"
#include "engine/world/PartMotion.h"
#include "engine/world/ParticleSystem.h"
#include "engine/world/PlaneView.h"
#include "engine/world/SunLight.h"
#include "engine/world/Timeline.h"

namespace harvale {

void RegisterWorldComponents() {
    RegisterComponents<BoxCollider, SphereCollider, Body>();
    RegisterComponents<NavigationSurface, NavigationObstacle, NavigationAgent>();
    RegisterComponents<MeshView, ModelView, PlaneView, LineView, ParticleSystem, SunLight, Atmosphere>();
    RegisterComponents<CameraView, Animator, Timeline, SlidePart, SpinPart, SwingPart>();
}

}  // namespace harvale
