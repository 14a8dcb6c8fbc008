#include "engine/world/ParticlePictures.h"

#include "engine/paint/PaintFrame.h"
#include "engine/paint/Painter.h"
#include "engine/ui/InterfaceKit.h"

namespace harvale {
namespace {

constexpr int SIDE = 96;       // pixels; particles are rarely larger on the screen
constexpr float BORDER = 10;   // room for shadows and rings
constexpr float LETTERS = 34;  // their size

void Paint(PaintList& list, PaintKit& kit, const ParticleFace& face) {
    const Rect whole{0, 0, SIDE, SIDE}, inside{BORDER, BORDER, SIDE - 2 * BORDER, SIDE - 2 * BORDER};
    Painter painter(kit, list, 1);
    if (!face.box.empty()) painter.Box(inside, kit.look.Box(face.box));
    if (!face.icon.empty()) painter.Icon(face.icon, inside, Color());
    if (face.text.empty()) return;
    TextStyle style = kit.look.Text("number");
    style.size = LETTERS;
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
    frame.Begin(SIDE, SIDE);
    frame.SetView(ScreenCanvas(SIDE, SIDE));
    frame.Add(list, Mat4(1));

    const RenderTarget* before = device.Target();
    RenderTarget target(SIDE, SIDE);
    device.DrawInto(&target);
    device.Clear({0, 0, 0, 0});
    frame.Draw(device);
    device.DrawInto(before);
    return target.TakePicture();
}

}  // namespace harvale
