#pragma once
/// Draws single boxes, texts and icons for tests, on a canvas of 1920 x 1080. `Sheet::At` counts from the upper left
/// corner.

#include <deque>
#include <string>

#include "engine/draw/Palette.h"
#include "engine/paint/PaintFrame.h"
#include "engine/paint/Painter.h"

namespace harvale {

class Sheet {
public:
    Sheet(PaintKit& kit, float pixelScale = 1) : kit(kit), pixelScale(pixelScale), painter(kit, list, pixelScale) {}

    static Rect At(float x, float top, float width, float height) { return {x, 1080 - top - height, width, height}; }

    void Box(const Rect& rect, std::string_view style, std::string_view state = "") {
        painter.Box(rect, kit.look.Box(style, state));
    }
    /// Draws text into a rectangle. Its style gives the colour, unless `color` does.
    TextLayout& Text(const Rect& rect, const std::string& text, std::string_view style, std::string_view color = "",
                     std::optional<TextAlign> align = {}) {
        TextStyle look = kit.look.Text(style);
        if (!color.empty()) look.color = Palette::Get(color);
        if (align) look.align = *align;
        look.isRich = true;
        TextLayout& layout = texts.emplace_back();
        layout.Update(kit.fonts, text, look, {rect.width, rect.height});
        painter.Text(layout, {rect.x, rect.y});
        return layout;
    }
    void Icon(std::string_view name, const Rect& rect, std::string_view tint = "ink") {
        painter.Icon(name, rect, Palette::Get(tint));
    }

    /// Draws everything over `background`. Also saves the picture if HARVALE_PICTURES names a folder.
    Bitmap Draw(GraphicsDevice& device, const std::string& name, std::string_view background = "oat") {
        PaintFrame frame(kit);
        kit.BeginFrame();
        frame.Begin(device.Width(), device.Height());
        frame.SetView(ScreenCanvas(float(device.Width()) / pixelScale, float(device.Height()) / pixelScale));
        frame.Add(list, Mat4(1));
        device.BeginFrame(Palette::Get(background));
        frame.Draw(device);
        drawCalls = frame.DrawCalls();
        const Bitmap picture = device.ReadPixels();
        device.EndFrame();
        if (const char* folder = std::getenv("HARVALE_PICTURES"))
            picture.SavePng(std::string(folder) + "/" + name + ".png");
        return picture;
    }

    PaintKit& kit;
    const float pixelScale;
    PaintList list;
    Painter painter;
    std::deque<TextLayout> texts;
    size_t drawCalls = 0;
};

}  // namespace harvale
