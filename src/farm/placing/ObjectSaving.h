#pragma once
/// Saves the place of a farm object on the server. After a refusal it says why and undoes the change; when the reply
/// got lost, the stored positions decide.
///
///     Run(object->Saving()->UpdateObjPos());  // it stands elsewhere now

#include "engine/scene/GameObject.h"
#include "server/Response.h"
#include "session/AssetInfo.h"

namespace harvale {

class ObjectSaving : public Component {
    HARVALE_COMPONENT(ObjectSaving)
public:
    /// True when the server stores the object's place, or will do so once the player has confirmed it.
    bool IsRemembered() const;
    /// True while the server decides about the object's place.
    bool IsBusy() const { return isBusy; }

    /// Stores the object's place. A new object that the server refuses is removed.
    Task<> CreateObjPos();
    /// Stores the object's new place. Does nothing for an object that the server doesn't know.
    Task<> UpdateObjPos();
    /// Deletes only the stored position: the object itself stays where it is. False when that fails.
    Task<bool> DeleteObjPos();
    /// Adds a unit to an object that stands for several, or takes one back. The caller shows a refusal.
    Task<Response> AddUnit();
    Task<Response> RemoveUnit(int positionId);
    /// Takes the whole object from the farm. It hides at once, and comes back if the server refuses.
    Task<> SendToBarn();

    /// Reads the stored place of a building that is part of the scene. If it stands for several units, the first one's
    /// place.
    void FindStoredPlace();
    /// Reads the stored place again, and moves the building there when it has changed.
    void FollowStoredPlace();
    /// Moves the object to its stored place, or to the nearest free cells when that is taken.
    void ReturnToStoredPlace();

private:
    AssetInfo& Info() const { return GetComponent<PlacedAsset>()->info; }
    std::string PlaceText() const;
    void StandAs(const AssetInfo& stored, bool isNew);
    Task<Response> Forget(AssetInfo asset);

    bool isBusy = false;
};

}  // namespace harvale
