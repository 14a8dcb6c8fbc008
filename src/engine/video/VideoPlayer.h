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

    /// Raised at the film's end, and when it can't be shown, so that code that waits for the end goes on.
    Event<VideoPlayer&> onEnd;

    float volume = 1;  ///< counts from the next `Play` on

    /// Plays the film from its beginning. The game goes on while the film is downloaded.
    void Play();
    /// Stops without raising `onEnd`. Hiding the player stops the film, too.
    void Stop();
    bool IsPlaying() const { return film != nullptr; }

    void Paint(Painter& painter, Vec2 size) override;

protected:
    void OnFrame() override;
    void OnDisable() override { Stop(); }

private:
    class Film;
    std::shared_ptr<Film> film;
    Bitmap due;  // next picture, not yet drawn
    std::shared_ptr<Texture> texture;
};

}  // namespace harvale
