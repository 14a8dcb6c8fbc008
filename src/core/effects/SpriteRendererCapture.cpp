#include "core/effects/SpriteRendererCapture.h"

#include <filesystem>

#include "engine/base/Log.h"
#include "engine/world/WorldDrawing.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(SpriteRendererCapture, Component, targetObject, renderCamera, frameCount, savePath)

void SpriteRendererCapture::OnStart() {
    std::error_code problem;
    std::filesystem::create_directories(savePath, problem);
    StartRoutine(CaptureAll());
}

Routine SpriteRendererCapture::CaptureAll() {
    for (int i = 0; i < frameCount; ++i) {
        targetObject->transform.Rotate({0, 360.0F / float(frameCount), 0});
        co_await EndOfFrame();
        const std::optional<Bitmap> picture = WorldDrawing::PictureOf(*renderCamera, sidePixels, sidePixels);
        const std::string file = fmt::format("{}/frame_{}.png", savePath, i);
        if (!picture || !picture->SavePng(file)) Log::Error("{} cannot be drawn or written.", file);
    }
}

}  // namespace harvale
