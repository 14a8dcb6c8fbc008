#include "core/widgets/QrTile.h"

#include "core/ImageLoadHelper.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(QrTile, Component, text, code)

void QrTile::OnEnable() {
    if (!text.empty()) Show(text);
}

void QrTile::Show(const std::string& newText) {
    text = newText;
    if (code) ImageLoadHelper::LoadTextToQRCodeImage(text, code);
}

}  // namespace harvale
