#pragma once
/// Opens the farm at once when a link arrives on a farm, on the map or in a mini-game. The farm then opens what the
/// link asks for.

namespace harvale {

struct DynamicLinkCatcher {
    /// Starts listening for links. A link that arrives during sign-in or loading waits for the farm.
    static void Start();

private:
    static void OpenDynamicLinkAction();
};

}  // namespace harvale
