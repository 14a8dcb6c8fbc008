#pragma once
/// Plays the game as a player does, in the small steps that the story tests consist of. Tries again what hasn't worked.

#include <functional>

#include "crops_animals/crops/Crop.h"
#include "host/TestHost.h"
#include "localserver/Client.h"

namespace harvale {

class Tour;

class Farmer {
public:
    explicit Farmer(TestHost& host) : host(host) {}

    // --- Going about ---

    /// Goes from the start of a session to the player's farm, and waits until it has settled.
    void ComeHome();
    /// Waits for the farm after another scene, and taps "Try again" when loading fails.
    void Return();
    void TapAndWait(const std::string& at);
    /// Moves the camera to the object, and taps it.
    void TapObject(const GameObject& object);
    /// Taps a building, named by its path below the farm's buildings: "Houses/Barn".
    void TapBuilding(const std::string& at);
    void Open(std::string_view panel);
    /// Closes all panels, tours, hints and menus; does nothing at the lake.
    void CloseAll();
    /// Leaves the game for this time, and comes back.
    void Sleep(std::chrono::seconds time);

    // --- The day's work ---

    /// Places an asset from the barn where the game proposes.
    void Place(const std::string& assetId);
    /// Works on every field until something grows there.
    void TendFields();
    void FeedSheds();
    void Collect(const std::string& producerId);
    void GrindCorn();
    void CraftBreakfast();
    void MineToken(const std::string& goods);
    void CollectTokens();
    void SpinWheel();
    void Fish();
    /// Orders on a web page of the shop, as its form does. An `offer` is "store-cos" or "sell-egghvx".
    void Order(const std::string& page, const std::string& offer, int count);

    // --- The books ---

    /// Returns each asset for which the game shows another balance than the server has: "egg 3, not 2". Gives new
    /// balances some seconds to arrive, as they come by a stream, in real time.
    std::string WrongBalances();
    double Balance(const std::string& assetId);

private:
    void HearOut(const Ref<Tour>& tour);
    bool Sees(const std::string& at);
    /// Taps an element if possible. If something has opened in front of it, `TryUntil` tries again.
    void Press(const std::string& at);
    localserver::Client Session() const;
    /// Repeats `act` until `isDone`, at most 6 times. If that isn't enough, the test fails with `what`.
    void TryUntil(const std::string& what, const std::function<bool()>& isDone, const std::function<void()>& act);
    void Wait(const std::function<bool()>& isOver, double seconds);
    void WorkOn(const Ref<Crop>& field);

    TestHost& host;
    std::string problem;  // why the last `Press` failed
};

}  // namespace harvale
