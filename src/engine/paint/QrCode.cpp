/*
 * Encodes a text with libqrencode and paints the modules, one pixel each, into a bitmap with a
 * border around them.
 */
#include "engine/paint/QrCode.h"

#include <qrencode.h>

#include <memory>

namespace harvale {
namespace {

constexpr int border = 4;

void SetPixel(Bitmap& bitmap, int x, int y, Color color) {
    const float parts[] = {color.r, color.g, color.b, color.a};
    for (int i = 0; i < 4; ++i) bitmap.At(x, y)[i] = uint8_t(Clamp01(parts[i]) * 255 + 0.5f);
}

}  // namespace

std::optional<Bitmap> DrawQrCode(const std::string& text, Color modules, Color paper) {
    // Version 0 lets the library pick the smallest code that fits. It returns null on failure, and
    // the pointer frees the code on every way out.
    const std::unique_ptr<QRcode, void (*)(QRcode*)> code(QRcode_encodeString8bit(text.c_str(), 0, QR_ECLEVEL_L),
                                                          QRcode_free);
    if (!code) return std::nullopt;
    const int side = code->width + 2 * border;
    Bitmap bitmap(side, side);
    for (int y = 0; y < side; ++y) {
        for (int x = 0; x < side; ++x) {
            // Turns the rows over: with 21 modules, y = 24 shows row 0 and y = 4 row 20.
            const int column = x - border, row = side - 1 - y - border;
            const bool isInside = column >= 0 && row >= 0 && column < code->width && row < code->width;
            // The lowest bit tells dark from light; the other bits hold details of the encoding.
            SetPixel(bitmap, x, y, isInside && code->data[row * code->width + column] & 1 ? modules : paper);
        }
    }
    return bitmap;
}

}  // namespace harvale
