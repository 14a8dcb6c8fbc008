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
    /// A text that no such code can hold shows as a broken picture.
    void Show(const std::string& newText);

protected:
    void OnEnable() override;

private:
    std::string text;
    Ref<Image> code;
};

}  // namespace harvale
