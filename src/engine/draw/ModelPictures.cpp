#include "engine/draw/ModelPictures.h"

#include <glm/gtc/matrix_transform.hpp>

namespace harvale {

namespace {

constexpr float degreesRight = 34, degreesAbove = 24;
/// The sun stands behind the viewer: it lights faces, and hats throw no shadow on them.
const Vec3 directionToSun = glm::normalize(Vec3(-0.15F, 0.4F, 0.9F));
constexpr int shadowPixels = 512, samplesOfPixel = 4;
/// The share of the picture that stays free at its edges.
constexpr float freeEdge = 0.06F;
/// Pixels drawn per call: as many as the picture on a card has.
constexpr int mostPixels = 366 * 300;

View FarView(const Bounds& box) {
    const float right = glm::radians(degreesRight), above = glm::radians(degreesAbove);
    // The model faces the camera, so its left side, -x, is on the right of the picture.
    const Vec3 direction{-std::sin(right) * std::cos(above), std::sin(above), std::cos(right) * std::cos(above)};
    const float reach = std::max(glm::length(box.Size()) / 2, 0.01F);
    return View::LookingAt(box.Center() + direction * reach * 6.0F, box.Center(), 20, 1, reach * 4, reach * 8);
}

/// Moves and enlarges the picture until the mesh just fits in.
View Fitted(View view, const Mesh& mesh, float shape) {
    Bounds seen;
    for (const MeshVertex& vertex : mesh.Vertices()) {
        const Vec4 clip = view.worldToClip * Vec4(vertex.position, 1);
        seen.Add(Vec3(clip) / clip.w);
    }
    const Vec2 half = glm::max(Vec2(seen.Size()) / 2.0F, Vec2(1e-4F));
    const float scale = (1 - 2 * freeEdge) * std::min(shape / half.x, 1 / half.y);
    const Mat4 crop = glm::scale(Mat4(1), Vec3(scale / shape, scale, 1));
    view.worldToClip = glm::translate(crop, Vec3(-Vec2(seen.Center()), 0)) * view.worldToClip;
    return view;
}

/// Limits a view to some rows of its picture: `first` and `height` are shares of the whole height.
View Rows(View view, float first, float height) {
    const float middle = 2 * first + height - 1;
    const Mat4 crop = glm::translate(glm::scale(Mat4(1), Vec3(1, 1 / height, 1)), Vec3(0, -middle, 0));
    view.worldToClip = crop * view.worldToClip;
    return view;
}

}  // namespace

ModelPictures::ModelPictures(GraphicsDevice& device) : device(device), renderer(device, shadowPixels) {
    renderer.sky.reset();
    renderer.light.toSun = directionToSun;
    renderer.light.hazeStart = 1e6F, renderer.light.hazeEnd = 2e6F;
}

std::shared_ptr<const Texture> ModelPictures::Find(const Model& model, int width, int height) {
    Kept& kept = pictures[{model.name, width, height}];
    if (kept.isWhole) return kept.picture;
    const bool isNew = !kept.picture;
    if (isNew) kept.picture = std::make_shared<Texture>(width, height);
    if (kept.rows == height) {
        // Replaces the finished picture by a copy of its pixels: a software device waits in each frame that shows a
        // texture which it has drawn itself. Copying right after the last row would wait, too.
        kept.picture = std::make_shared<Texture>(kept.picture->Read(), TextureOptions{.hasMipmaps = true});
        kept.isWhole = true;
        return kept.picture;
    }
    // For a large picture, the first call only makes the texture.
    if (!isNew || width * height <= mostPixels) DrawMore(model, kept);
    return nullptr;
}

void ModelPictures::DrawMore(const Model& model, Kept& kept) {
    const int width = kept.picture->Width(), height = kept.picture->Height();
    const int rows = std::clamp(mostPixels / width, 1, height), first = std::min(kept.rows, height - rows);
    RenderTarget& canvas = rows < height ? partCanvas : wholeCanvas;
    if (canvas.Width() != width || canvas.Height() != rows) {
        canvas = RenderTarget(width, rows, {.hasDepth = true, .samples = samplesOfPixel});
    }
    const RenderTarget* before = device.Target();
    device.DrawInto(&canvas);
    device.Clear({0, 0, 0, 0});
    const Material plain;
    list.Clear();
    list.Add({.mesh = model.whole.get(), .material = &plain, .castsShadow = true, .standsStill = true});
    const View whole = Fitted(FarView(model.Box()), *model.whole, float(width) / float(height));
    renderer.Draw(list, Rows(whole, float(first) / float(height), float(rows) / float(height)));
    canvas.Resolve();
    canvas.CopyInto(*kept.picture, first);
    device.DrawInto(before);
    kept.rows = first + rows;
}

}  // namespace harvale
