// Draws every model of the game on sheets: model_gallery [MODELS.json] [FOLDER].

#include <fmt/format.h>

#include <chrono>

#include "engine/draw/ModelLibrary.h"
#include "engine/draw/ModelPictures.h"

using namespace harvale;

namespace {

constexpr int card = 180, columns = 12, rows = 8, gap = 8;

/// Copies a picture onto the sheet and blends it with the paper. The picture's colours are premultiplied by alpha.
void Put(const Bitmap& picture, Bitmap& sheet, int x, int y) {
    for (int row = 0; row < picture.height; ++row) {
        for (int column = 0; column < picture.width; ++column) {
            const uint8_t* from = picture.At(column, row);
            uint8_t* to = sheet.At(x + column, y + row);
            for (int c = 0; c < 3; ++c) to[c] = uint8_t(from[c] + to[c] * (255 - from[3]) / 255);
        }
    }
}

Bitmap ReadTexture(GraphicsDevice& device, const Texture& texture) {
    device.DrawInto(nullptr);
    device.Clear({0, 0, 0, 0});
    const ShaderProgram copy(fullScreenVertexCode,
                             "in vec2 uv; uniform sampler2D t; out vec4 c; void main() { c = texture(t, uv); }");
    device.SetState({});
    copy.Use();
    texture.Bind();
    device.DrawFullScreen();
    return device.ReadPixels();
}

Bitmap EmptySheet() {
    Bitmap sheet(columns * (card + gap) + gap, rows * (card + gap) + gap);
    const uint32_t paper = PackColor(Palette::Get("animalsLow"));
    for (size_t i = 0; i < sheet.pixels.size(); i += 4) std::memcpy(&sheet.pixels[i], &paper, 4);
    return sheet;
}

}  // namespace

int main(int count, char** arguments) {
    const std::string models = count > 1 ? arguments[1] : "assets/models/models.json";
    const std::string folder = count > 2 ? arguments[2] : ".";
    std::string problem;
    const auto device = GraphicsDevice::CreateHeadless(card, card, &problem);
    if (!device) return fmt::print(stderr, "{}\n", problem), 1;
    ModelLibrary library = ModelLibrary::Load(models);
    ModelPictures pictures(*device);
    const std::vector<std::string> names = library.Names();
    Bitmap sheet = EmptySheet();
    int sheetNumber = 0, place = 0;
    for (const std::string& name : names) {
        const auto model = library.Find(name);
        if (!model) return fmt::print(stderr, "{} cannot be built\n", name), 1;
        std::shared_ptr<const Texture> drawn;
        while (!drawn) drawn = pictures.Find(*model, card, card);
        const Bitmap picture = ReadTexture(*device, *drawn);
        const int x = place % columns, y = rows - 1 - place / columns;
        Put(picture, sheet, gap + x * (card + gap), gap + y * (card + gap));
        fmt::print("{}{}", name, x == columns - 1 ? "\n" : " ");
        if (++place < columns * rows && name != names.back()) continue;
        if (!sheet.SavePng(fmt::format("{}/models-{}.png", folder, ++sheetNumber))) return 1;
        sheet = EmptySheet();
        place = 0;
    }
    fmt::print("\n{} models\n", names.size());
    return 0;
}
