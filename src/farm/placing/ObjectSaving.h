#pragma once
/// Keeps the place of a farm object on the server. A refusal is shown and undone; where only the answer got lost, the
/// stored positions have the last word.
///
///     Run(object->Saving()->UpdateObjPos());  // it stands elsewhere now

#include "engine/scene/GameObject.h"
#include "server/Response.h"
#include "session/AssetInfo.h"

namespace harvale {

class ObjectSaving : public Component {
    HARVALE_COMPONENT(ObjectSaving)
public:
    /// The server keeps its place, or will.
    bool IsRemembered() const;
    /// The server is deciding about its place.
    bool IsBusy() const { return isBusy; }

    /// A new object goes when the server does not take it.
    Task<> CreateObjPos();
    /// Nothing for an object that the server does not know.
    Task<> UpdateObjPos();
    /// Only the stored position: the object stays where it is. False when the server keeps it.
    Task<bool> DeleteObjPos();
    /// The object stands for several units: one more, or one less. The caller tells of a refusal.
    Task<Response> AddUnit();
    Task<Response> TakeUnitBack(int positionId);
    /// Takes the whole object from the farm. It hides at once, and comes back when it may not go.
    Task<> SendToBarn();

    /// For a building that the scene places itself, once for all units of it: where the player has put the first one.
    void FindStoredPlace();
    /// Finds it once more, and takes the building there when it has changed.
    void FollowStoredPlace();
    /// Somebody else may have taken its cells: then it goes to the nearest free ones.
    void ReturnToStoredPlace();

private:
    AssetInfo& Info() const { return GetComponent<PlacedAsset>()->info; }
    std::string PlaceText() const;
    void StandAs(const AssetInfo& stored, bool isNew);
    Task<Response> Forget(AssetInfo asset);

    bool isBusy = false;
};

}  // namespace harvale
