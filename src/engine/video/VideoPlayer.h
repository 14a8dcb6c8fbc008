#pragma once
/// An interface element that shows a film, in step with the game's clock.
///
///     player->SetAddress("https://images.example/intro.mp4");
///     player->onEnd.Add([this](VideoPlayer&) { ShowNextStep(); });
///     player->Play();

#include "engine/draw/Bitmap.h"
#include "engine/ui/Graphic.h"

namespace harvale {

class Texture;

/// The address is that of an MP4 film: on the web, or a file of the game.
class VideoPlayer : public Image {
    HARVALE_COMPONENT(VideoPlayer)
public:
    VideoPlayer();
    ~VideoPlayer() override;

    /// The film is over, or cannot be shown: whoever waits for it goes on either way.
    Event<VideoPlayer&> onEnd;

    float volume = 1;  ///< counts from the next `Play` on

    /// From the beginning. The game goes on while the film is fetched.
    void Play();
    /// Without `onEnd`. A player that gets hidden stops, too.
    void Stop();
    bool IsPlaying() const { return film != nullptr; }

    void Paint(Painter& painter, Vec2 size) override;

protected:
    void OnFrame() override;
    void OnDisable() override { Stop(); }

private:
    class Film;
    std::shared_ptr<Film> film;
    Bitmap due;  // not yet drawn
    std::shared_ptr<Texture> texture;
};

}  // namespace harvale
