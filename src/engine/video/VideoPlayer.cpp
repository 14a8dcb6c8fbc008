#include "engine/video/VideoPlayer.h"

#include <dlfcn.h>

#include <chrono>
#include <condition_variable>
#include <cstdio>
#include <deque>
#include <limits>
#include <mutex>
#include <thread>

#include "engine/audio/AudioDevice.h"
#include "engine/base/Clock.h"
#include "engine/film/FilmReader.h"
#include "engine/host/Services.h"
#include "engine/net/HttpClient.h"
#include "engine/net/Url.h"
#include "engine/paint/Picture.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(VideoPlayer, Image, volume)

namespace {

using SteadyClock = std::chrono::steady_clock;
constexpr size_t picturesAhead = 3;
constexpr double soundAhead = 0.5, mostOutOfStep = 0.1;
constexpr double longestFetch = 60;

bool OpenFilm(const std::string& path, FilmReader& reader, std::string& problem) {
    static void* const library = dlopen(HARVALE_FILM_LIBRARY, RTLD_LAZY | RTLD_LOCAL);
    static const auto open = library ? decltype(&HarvaleOpenFilm)(dlsym(library, "HarvaleOpenFilm")) : nullptr;
    if (open) return open(path, reader, problem);
    problem = "the library that reads films is missing";
    return false;
}

}  // namespace

/// A film that plays. Threads of its own read a few pictures and some sound ahead.
class VideoPlayer::Film {
public:
    Film(const std::string& name, float volume)
        : volume(volume), voice(Services::Audio().StartStream(name, [this](float* stereo, int frameCount) {
              AddSound(stereo, frameCount);
          })) {}
    ~Film() { Services::Audio().Stop(voice); }
    Film(const Film&) = delete;

    void ReadFile(std::string path) {
        thread = std::jthread([this, path = std::move(path)](std::stop_token stop) { Read(stop, path); });
    }
    /// Stores a film from the web in a temporary file, as it is large. The file has no name, and is gone once closed.
    void ReadBytes(std::string bytes) {
        thread = std::jthread([this, bytes = std::move(bytes)](std::stop_token stop) mutable {
            const std::unique_ptr<std::FILE, int (*)(std::FILE*)> file(std::tmpfile(), std::fclose);
            if (!file || std::fwrite(bytes.data(), 1, bytes.size(), file.get()) != bytes.size() ||
                std::fflush(file.get()) != 0) {
                return End("there is no room for it on the disk");
            }
            bytes = {};
            Read(stop, fmt::format("/dev/fd/{}", fileno(file.get())));
        });
    }
    /// Marks the end of the film's data. `why` is the reason when the film can't be shown, else "".
    void End(std::string why) {
        const std::lock_guard lock(mutex);
        problem = std::move(why);
        seconds = std::min(seconds, lastSecond);
        isAtEnd = true;
        changed.notify_all();
    }

    /// Moves the film on by the game's clock. True when `due` has got a new picture.
    bool Advance(const Clock& clock, Bitmap& due) {
        // Waits while no picture is ready, but no longer than the frame lasts on the game's clock: a game driven by a
        // test runs faster than films are read.
        const auto frameEnd = lastFrame + std::chrono::duration<double>(clock.UnscaledFrameSeconds());
        lastFrame = SteadyClock::now();
        bool isNew = false;
        std::unique_lock lock(mutex);
        if (isOpen) position += clock.FrameSeconds();
        if (soundSecond < position - mostOutOfStep) {
            DropSound(SampleCount(std::min(position - soundSecond, soundAhead)));
        }
        do {
            while (!pictures.empty() && pictures.front().second <= position) {
                due = std::move(pictures.front().bitmap);
                pictures.pop_front();
                changed.notify_all();
                isNew = true;
            }
        } while (pictures.empty() && !isAtEnd && changed.wait_until(lock, frameEnd) == std::cv_status::no_timeout);
        return isNew;
    }
    bool IsOver() const {
        const std::lock_guard lock(mutex);
        return position >= seconds;
    }
    /// Why the film couldn't be shown; "" when it could.
    std::string Problem() const {
        const std::lock_guard lock(mutex);
        return problem;
    }

private:
    void Read(const std::stop_token& stop, const std::string& path) {
        FilmReader reader;
        std::string why;
        if (!OpenFilm(path, reader, why)) return End(why);
        std::thread listening([&] { ReadSound(stop, reader.nextSound); });
        FilmPicture picture;
        while (!stop.stop_requested() && reader.next(picture)) {
            std::unique_lock lock(mutex);
            isOpen = true;
            seconds = reader.seconds;
            lastSecond = picture.endSecond;
            pictures.push_back(std::move(picture));
            changed.notify_all();
            changed.wait(lock, stop, [this] { return pictures.size() < picturesAhead; });
        }
        End(isOpen ? "" : "it has no picture");
        listening.join();
    }

    void ReadSound(const std::stop_token& stop, const std::function<bool(FilmSound&)>& next) {
        FilmSound piece;
        while (next && !stop.stop_requested() && next(piece)) {
            std::unique_lock lock(mutex);
            changed.wait(lock, stop, [this] { return sound.size() < SampleCount(soundAhead); });
            if (sound.empty()) soundSecond = piece.second;
            sound.insert(sound.end(), piece.stereo.begin(), piece.stereo.end());
        }
    }
    /// Audio callback, mostly on the sound card's thread. Holds sound back while it is too far ahead of the film, as
    /// when the game is paused.
    void AddSound(float* stereo, int frameCount) {
        const std::lock_guard lock(mutex);
        isSoundHeld = soundSecond >= position + (isSoundHeld ? 0 : mostOutOfStep);
        if (isSoundHeld) return;
        const size_t count = std::min(sound.size(), size_t(frameCount) * 2);
        for (size_t i = 0; i < count; ++i) stereo[i] += sound[i] * volume;
        DropSound(count);
    }
    void DropSound(size_t count) {
        count = std::min(count, sound.size());
        sound.erase(sound.begin(), sound.begin() + ptrdiff_t(count));
        soundSecond += double(count) / 2 / FilmSound::framesPerSecond;
        changed.notify_all();
    }
    static size_t SampleCount(double seconds) { return size_t(seconds * FilmSound::framesPerSecond) * 2; }

    mutable std::mutex mutex;  // guards the members from `pictures` to `seconds`
    std::condition_variable_any changed;
    std::deque<FilmPicture> pictures;
    std::vector<float> sound;  // samples from `soundSecond` on
    double soundSecond = 0;
    bool isSoundHeld = true;
    std::string problem;
    bool isOpen = false, isAtEnd = false;
    double position = 0, lastSecond = 0, seconds = std::numeric_limits<double>::infinity();
    SteadyClock::time_point lastFrame = SteadyClock::now();
    std::jthread thread;  // declared below what it uses, so that it ends first
    const float volume;
    const AudioDevice::Voice voice;
};

VideoPlayer::VideoPlayer() {
    keepsAspect = true;
}

VideoPlayer::~VideoPlayer() = default;

void VideoPlayer::Play() {
    Stop();
    film = std::make_shared<Film>(address(), volume);
    const std::optional<Url> url = Url::Parse(address());
    if (!url || !url->scheme.starts_with("http")) return film->ReadFile(address());
    HttpRequest request{.url = address(), .timeoutSeconds = longestFetch};
    Services::Http().Send(std::move(request), [fetched = std::weak_ptr(film)](const HttpReply& reply) {
        const std::shared_ptr<Film> film = fetched.lock();
        if (!film) return;
        if (reply.IsSuccess())
            film->ReadBytes(reply.body);
        else
            film->End(reply.error);
    });
}

void VideoPlayer::Stop() {
    film.reset();
    due = {};
    texture.reset();
    SetPicture(nullptr);
}

void VideoPlayer::OnFrame() {
    if (!film) return;
    if (film->Advance(Clock::Get(), due)) Repaint();
    if (!film->IsOver()) return;
    const std::string problem = film->Problem();
    film.reset();
    if (!problem.empty()) Log::Error("The film {} cannot be shown: {}", address(), problem);
    onEnd.Raise(*this);
}

void VideoPlayer::Paint(Painter& painter, Vec2 size) {
    if (!due.pixels.empty()) {
        if (!texture || texture->Width() != due.width || texture->Height() != due.height) {
            texture = std::make_shared<Texture>(due.width, due.height);
            SetPicture(std::make_shared<Picture>(texture));
        }
        texture->Write(0, 0, due.width, due.height, due.pixels);
        due = {};
    }
    Image::Paint(painter, size);
}

}  // namespace harvale
