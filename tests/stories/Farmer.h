#pragma once
/// A player's hands: the small steps of which the stories are told. He tries again what hasn't worked.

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

    /// From the start of a session to his farm, where everything has settled.
    void ComeHome();
    /// From another scene, through whatever the loading page says.
    void Return();
    void TapAndWait(const std::string& at);
    /// The camera goes there first.
    void TapObject(const GameObject& object);
    /// By its path below the farm's buildings: "Houses/Barn".
    void TapBuilding(const std::string& at);
    void Open(std::string_view panel);
    /// Closes whatever is open, as Escape does.
    void CloseAll();
    /// Leaves the game alone for so long.
    void Sleep(std::chrono::seconds time);

    // --- The day's work ---

    /// From the barn to the place that the farm proposes.
    void Place(const std::string& assetId);
    /// Every field, until something grows on it.
    void TendFields();
    void FeedSheds();
    void Collect(const std::string& producerId);
    void GrindCorn();
    void CraftBreakfast();
    void MineToken(const std::string& goods);
    void CollectTokens();
    void SpinWheel();
    void Fish();
    /// On a page of the shop, as its form sends it: "store-cos", "sell-egghvx".
    void Order(const std::string& page, const std::string& offer, int count);

    // --- The books ---

    /// Each asset that the game shows otherwise than the server keeps it: "egg 3, not 2". New balances come by a
    /// stream, in real time: it waits for them.
    std::string WrongBalances();
    double Balance(const std::string& assetId);

private:
    void HearOut(const Ref<Tour>& tour);
    bool Sees(const std::string& at);
    /// If it can be tapped now: something may have come up in front of it. Whoever is at work tries again then.
    void Press(const std::string& at);
    localserver::Client Session() const;
    /// Does it again until that is so.
    void TryUntil(const std::string& what, const std::function<bool()>& isDone, const std::function<void()>& act);
    void Wait(const std::function<bool()>& isOver, double seconds);
    void WorkOn(const Ref<Crop>& field);

    TestHost& host;
    std::string problem;  // of the last press
};

}  // namespace harvale
