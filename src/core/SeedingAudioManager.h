#pragma once
/// The sounds of the seed-drop game.

#include "core/SceneSounds.h"

namespace harvale {

class SeedingAudioManager : public SceneSounds<SingletonMono<SeedingAudioManager>> {
    HARVALE_COMPONENT(SeedingAudioManager)
public:
    static constexpr const char* SEEDING_DRONE_SOUND = "DroneSound";
    static constexpr const char* SEEDING_LOOSE_SOUND = "Loose";
    static constexpr const char* SEEDING_SEED_BOUNCE_SOUND = "SeedBounce";
    static constexpr const char* SEEDING_SEED_DROPPED_SOUND = "SeedDropped";
    static constexpr const char* SEEDING_SEED_TOUCHDOWN_SOUND = "SeedTouchDown";
    static constexpr const char* SEEDING_TIME_OVER_SOUND = "TimeOver";
    static constexpr const char* SEEDING_TIME_RUNNING_OUT_SOUND = "TimeRunningOut";
    static constexpr const char* SEEDING_WINNER_SOUND = "Winner";
    static constexpr const char* SEEDING_LASER_ON = "LaserOn";
    static constexpr const char* SEEDING_LASER_OFF = "LaserOff";
    static constexpr const char* SEEDING_SPEED_UP = "SpeedUp";
    static constexpr const char* SEEDING_SLOW_DOWN = "SlowDown";
};

}  // namespace harvale
