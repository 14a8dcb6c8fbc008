#pragma once
/// What all panels share: they pop open and shut, close by their close button and by Escape, and are known to
/// `PanelRegistry`.
///
///     class ShopPanelUi : public SingletonMono<ShopPanelUi, Panel> {
///         HARVALE_COMPONENT(ShopPanelUi)
///     protected:
///         RegisteredPanel Registration() override;        // codes, whether it hides the display...
///         void OnOpened() override { ShowTrending(); }
///     };
///     HARVALE_DEFINE_COMPONENT(ShopPanelUi, Panel, trendingTab)
///
/// Its object stays active and holds a `core/Panel` or a `core/Popup` ("Holder"), which is hidden while it is closed.
/// Fields of the scene file find their parts by name: "Holder", "Frame", "CloseBtn".

#include "core/PanelAnimator.h"
#include "core/PanelRegistry.h"
#include "engine/ui/Controls.h"

namespace harvale {

class Panel : public Component {
    HARVALE_COMPONENT(Panel)
public:
    bool isOpened = false;

    /// Nothing when it is open already.
    void Open();
    /// Nothing when it is closed. Requests that are under way go on.
    void Close();

protected:
    /// Adds the panel to the registry.
    void OnCreate() override;
    void OnStart() override;

    /// How services, banners and other panels know it. Asked once.
    virtual RegisteredPanel Registration();
    /// The holder shows from this frame on: fill it here.
    virtual void OnOpened() {}
    virtual void OnClosed() {}

    Needed<GameObject> holder;
    Needed<PanelAnimator> frame;
    Ref<Button> closeBtn;
};

}  // namespace harvale
