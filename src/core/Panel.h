#pragma once
/// What all panels share: they pop open and shut, their lists begin at the top, they close by their close button and by
/// Escape, and are known to `PanelRegistry`.
///
///     class ShopPanelUi : public SingletonMono<ShopPanelUi, Panel> {
///         HARVALE_COMPONENT(ShopPanelUi)
///     protected:
///         bool OnOpening() override { return MayUseFeature(FeatureIdConst::FEATURE_TRADE); }
///         void OnOpened() override { ShowTrending(); }
///     };
///     HARVALE_DEFINE_COMPONENT(ShopPanelUi, Panel, trendingTab)
///
/// The component's own object is always active: `OnSecond` is also called while the panel is closed. Only the child
/// "Holder" is hidden then, which is made from `core/Panel` or `core/Popup`. Fields that the scene file leaves out find
/// an object by their own name: `closeBtn` finds "CloseBtn". Settings in the scene file:
///
///     "ShopPanelUi": {"refusesActionPopups": true, "hidesDisplay": false}

#include "core/PanelAnimator.h"
#include "core/PanelRegistry.h"
#include "engine/ui/Button.h"

namespace harvale {

class Panel : public Component {
    HARVALE_COMPONENT(Panel)
public:
    bool isOpened = false;

    /// Does nothing if the panel is already open, or if `OnOpening` returns false.
    void Open();
    /// Does nothing if the panel is closed. Requests that are still running go on.
    void Close();

protected:
    /// Adds the panel to `PanelRegistry`, and connects its close button.
    void OnCreate() override;

    /// Returns the panel's entry in `PanelRegistry`, through which other code opens and closes it. Override it to add
    /// codes, or to forbid opening or closing. Called once.
    virtual RegisteredPanel Registration();
    /// Return false to keep the panel closed. If something else shall open in its place, open that here.
    virtual bool OnOpening() { return true; }
    /// Fill the panel here: it is visible from this frame on.
    virtual void OnOpened() {}
    /// Called when the panel begins to close: it stays visible for a moment while it shrinks.
    virtual void OnClosing() {}
    /// Reset the panel's contents here: called once it is hidden, or when it opens again before that.
    virtual void OnHidden() {}

    Needed<GameObject> holder;
    Needed<PanelAnimator> frame;
    Ref<Button> closeBtn;

private:
    bool hidesDisplay = true;          // see `RegisteredPanel`
    bool refusesActionPopups = false;  // see `RegisteredPanel`
};

}  // namespace harvale
