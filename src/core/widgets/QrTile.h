#pragma once
/// A text as a QR code on a white tile: an address to pay in to, a secret for an authenticator.
///
///     qrTile->Show(wallet.address);
///
/// `controls/QrTile` is its template.

#include "engine/ui/Graphic.h"

namespace harvale {

class QrTile : public Component {
    HARVALE_COMPONENT(QrTile)
public:
    /// Shows the icon of a broken picture if the text is too long for a QR code.
    void Show(const std::string& newText);

protected:
    void OnEnable() override;

private:
    std::string text;
    Ref<Image> code;
};

}  // namespace harvale
