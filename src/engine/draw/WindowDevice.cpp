#include <SDL.h>

#include "engine/draw/GraphicsDevice.h"

namespace harvale {

namespace {

class WindowDevice : public GraphicsDevice {
public:
    WindowDevice(int width, int height, SDL_Window* window, SDL_GLContext context)
        : GraphicsDevice(width, height), window(window), context(context) {
        SetUpContext();
    }
    ~WindowDevice() override {
        noVertices = {};
        SDL_GL_DeleteContext(context);
    }
    void EndFrame() override {
        SDL_GL_SwapWindow(window);
        WaitForLastFrame();
    }

private:
    /// Where nothing is shown, no display holds the game back: frames that wait to be drawn would fill the memory.
    void WaitForLastFrame() {
        constexpr GLuint64 LONGEST_WAIT = 1'000'000'000;  // nanoseconds
        if (lastFrame) {
            glClientWaitSync(lastFrame, GL_SYNC_FLUSH_COMMANDS_BIT, LONGEST_WAIT);
            glDeleteSync(lastFrame);
        }
        lastFrame = glFenceSync(GL_SYNC_GPU_COMMANDS_COMPLETE, 0);
    }

    SDL_Window* window;
    SDL_GLContext context;
    GLsync lastFrame = nullptr;
};

}  // namespace

void GraphicsDevice::PrepareWindow() {
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
}

std::unique_ptr<GraphicsDevice> GraphicsDevice::CreateForWindow(SDL_Window* window, std::string* problem) {
    const SDL_GLContext context = SDL_GL_CreateContext(window);
    if (!context) {
        if (problem) *problem = fmt::format("The window cannot be drawn in with OpenGL ES 3.0: {}.", SDL_GetError());
        return nullptr;
    }
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(window, &width, &height);
    return std::make_unique<WindowDevice>(width, height, window, context);
}

}  // namespace harvale
