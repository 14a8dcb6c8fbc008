#include "engine/world/ParticlePictures.h"

#include "engine/paint/PaintFrame.h"
#include "engine/paint/Painter.h"
#include "engine/ui/InterfaceKit.h"

namespace harvale {
namespace {

constexpr int pictureSide = 96;  // pixels; particles are rarely larger on the screen
constexpr float border = 10;     // room for shadows and rings
constexpr float letterSize = 34;

void Paint(PaintList& list, PaintKit& kit, const ParticleFace& face) {
    const Rect whole{0, 0, pictureSide, pictureSide},
        inside{border, border, pictureSide - 2 * border, pictureSide - 2 * border};
    Painter painter(kit, list, 1);
    if (!face.box.empty()) painter.Box(inside, kit.look.Box(face.box));
    if (!face.icon.empty()) painter.Icon(face.icon, inside, Color());
    if (face.text.empty()) return;
    TextStyle style = kit.look.Text("number");
    style.size = letterSize;
    style.align = TextAlign::MiddleCenter;
    if (!face.box.empty()) style.color = kit.look.Box(face.box).textColor;
    TextLayout letters;
    letters.Update(kit.fonts, face.text, style, {whole.width, whole.height});
    painter.Text(letters);
}

}  // namespace

const Texture* ParticlePictures::Find(const ParticleFace& face) {
    if (face.IsEmpty()) return nullptr;
    Texture& known = pictures[face];
    if (!known.IsValid()) known = Draw(face);
    return &known;
}

Texture ParticlePictures::Draw(const ParticleFace& face) const {
    PaintKit& kit = InterfaceKit::Get();
    PaintList list;
    Paint(list, kit, face);
    PaintFrame frame(kit);
    frame.Begin(pictureSide, pictureSide);
    frame.SetView(ScreenCanvas(pictureSide, pictureSide));
    frame.Add(list, Mat4(1));

    const RenderTarget* before = device.Target();
    RenderTarget target(pictureSide, pictureSide);
    device.DrawInto(&target);
    device.Clear({0, 0, 0, 0});
    frame.Draw(device);
    device.DrawInto(before);
    return target.TakePicture();
}

}  // namespace harvale
