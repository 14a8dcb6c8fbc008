#pragma once
/// The sounds of a mini-game, which end with its scene. They follow the player's switch as it stands when the game
/// starts.

#include <string>
#include <vector>

#include "core/SoundBook.h"

namespace harvale {

class SceneSounds {
public:
    /// What belongs to the game's beginning starts whatever the switch says.
    void SetUp(std::vector<Sounds>& sounds);
    /// Once, at the sound's own volume.
    void Play(const std::string& id) const;
    void Stop(const std::string& id) const;
    /// For sounds with a source of their own.
    bool IsPlaying(const std::string& id) const;

private:
    SoundBook book;
    bool isMuted = false;
};

}  // namespace harvale
