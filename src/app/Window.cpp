#include "app/Window.h"

#include <SDL2/SDL.h>

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <string_view>
#include <thread>

#include "app/Options.h"
#include "engine/draw/GraphicsDevice.h"
#include "engine/host/Program.h"
#include "engine/input/Input.h"
#include "farm/FarmPorts.h"

namespace harvale {
namespace {

/// After a pause of the whole machine the game goes on where it was.
constexpr double longestFrame = 0.25;
constexpr double shortestFrame = 1.0 / 60;

std::string KeyName(SDL_Keycode key) {
    if (key == SDLK_RETURN || key == SDLK_KP_ENTER) return "Enter";
    if (key == SDLK_AC_BACK) return "Back";
    return SDL_GetKeyName(key);
}

/// Where there is no display the library goes on with one that nobody sees; only testers ask for that.
bool HasDisplay() {
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return false;
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    return std::getenv("SDL_VIDEODRIVER") || (driver != "offscreen" && driver != "dummy");
}

}  // namespace

std::unique_ptr<Window> Window::Open(const Options& options, std::string& problem) {
    if (!HasDisplay()) {
        problem = "There is no display to open a window on. `--shot FILE.png` draws a picture without one.";
        return nullptr;
    }
    GraphicsDevice::PrepareWindow();
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_Window* window =
        SDL_CreateWindow("Harvale", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, options.width, options.height,
                         SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!window) {
        problem = std::string("The window cannot be opened: ") + SDL_GetError() + ".";
        return nullptr;
    }
    SDL_StartTextInput();
    return std::unique_ptr<Window>(new Window(window));
}

Window::~Window() {
    SDL_DestroyWindow(window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

void Window::Run(Program& program) {
    using Clock = std::chrono::steady_clock;
    farmScenePorts->toggleFullScreen = [this] { ToggleFullScreen(); };
    auto last = Clock::now();
    while (!program.HasQuit()) {
        ReadEvents(program);
        const std::chrono::duration<double> passed = Clock::now() - last;
        last = Clock::now();
        program.Step(std::clamp(passed.count(), 0.001, longestFrame));
        // A display without a frame limit of its own would keep the processor busy for nothing.
        std::this_thread::sleep_until(
            last + std::chrono::duration_cast<Clock::duration>(std::chrono::duration<double>(shortestFrame)));
    }
}

Vec2 Window::ToPixels(float x, float y) const {
    int width = 1, height = 1, pixelWidth = 1, pixelHeight = 1;
    SDL_GetWindowSize(window, &width, &height);
    SDL_GL_GetDrawableSize(window, &pixelWidth, &pixelHeight);
    return {x * float(pixelWidth) / float(width), (float(height) - y) * float(pixelHeight) / float(height)};
}

void Window::ToggleFullScreen() {
    const bool isFull = SDL_GetWindowFlags(window) & SDL_WINDOW_FULLSCREEN_DESKTOP;
    SDL_SetWindowFullscreen(window, isFull ? 0 : SDL_WINDOW_FULLSCREEN_DESKTOP);
}

void Window::ReadEvents(Program& program) {
    Input& input = Input::Get();
    int width = 1, height = 1;
    SDL_GetWindowSize(window, &width, &height);
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        const auto finger = [&] { return ToPixels(event.tfinger.x * float(width), event.tfinger.y * float(height)); };
        switch (event.type) {
            case SDL_QUIT:
                program.Quit();
                break;
            case SDL_WINDOWEVENT:
                if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) {
                    SDL_GL_GetDrawableSize(window, &width, &height);
                    program.Resize(width, height);
                }
                break;
            case SDL_MOUSEMOTION:
                input.MovePointer(ToPixels(float(event.motion.x), float(event.motion.y)));
                break;
            case SDL_MOUSEBUTTONDOWN:
            case SDL_MOUSEBUTTONUP: {
                if (event.button.button != SDL_BUTTON_LEFT && event.button.button != SDL_BUTTON_RIGHT) break;
                const int button = event.button.button == SDL_BUTTON_LEFT ? 0 : 1;
                if (event.type == SDL_MOUSEBUTTONDOWN)
                    input.PressButton(button);
                else
                    input.ReleaseButton(button);
                break;
            }
            case SDL_MOUSEWHEEL:
                input.TurnWheel(event.wheel.preciseY);
                break;
            case SDL_FINGERDOWN:
                input.TouchDown(int(event.tfinger.fingerId), finger());
                break;
            case SDL_FINGERMOTION:
                input.TouchMove(int(event.tfinger.fingerId), finger());
                break;
            case SDL_FINGERUP:
                input.TouchUp(int(event.tfinger.fingerId));
                break;
            case SDL_TEXTINPUT:
                input.TypeText(event.text.text);
                break;
            case SDL_KEYDOWN:
                if (event.key.keysym.sym == SDLK_F11) ToggleFullScreen();
                input.PressKey(KeyName(event.key.keysym.sym), event.key.keysym.mod & KMOD_SHIFT,
                               event.key.keysym.mod & KMOD_CTRL);
                break;
            case SDL_KEYUP:
                input.ReleaseKey(KeyName(event.key.keysym.sym));
                break;
            default:
                break;
        }
    }
}

}  // namespace harvale
