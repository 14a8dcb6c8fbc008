#pragma once
/// A link that comes while the player is on a farm, on the map or in a mini-game takes him along at once. The farm then
/// leads on to what the link is about.

namespace harvale {

struct DynamicLinkCatcher {
    /// From now on, whatever the scene. On the first pages a link waits by itself.
    static void Start();

private:
    static void OpenDynamicLinkAction();
};

}  // namespace harvale
