#pragma once
/// Builds the visited farm from `FarmInit::coPlayerFarmDetails`, without any requests to the server. Also measures how
/// long the player stays.

#include "engine/scene/Singletons.h"
#include "session/AssetInfo.h"
#include "session/Shared.h"

namespace harvale {

struct FarmDetails;

class CoPlayerFarmSetup : public SingletonMono<CoPlayerFarmSetup> {
    HARVALE_COMPONENT(CoPlayerFarmSetup)
public:
    Shared<FarmDetails> farmDetails;
    bool isSetupDone = false;

    /// One for each placed object.
    const std::vector<AssetInfo>& GetCoPlayerAssetsDataOnLand() const { return assetsDataOnLand; }
    int CountOf(std::string_view assetId) const;
    /// The object that was placed under this id. Null for objects that the scene has from the start.
    Ref<GameObject> GetAssetGameObjectByPosId(int positionId) const;

protected:
    void OnStart() override;
    void OnDisable() override;

private:
    Routine SetupFarm();
    void InitAssets();
    void MoveShed(const AssetInfo& placed);
    void PlaceAssetOnFarm(const AssetInfo& asset);
    void ShowProducers();
    void ShowHouse();
    void SetupCrops();

    Needed<GameObject> prefabGameObject;      // the objects that every farm has
    Needed<GameObject> gameObjectsTransform;  // parent of all other objects

    std::vector<AssetInfo> assetsDataOnLand;
    std::vector<Ref<GameObject>> assetGameObjects;
    int64_t startTime = 0;  // Unix seconds
};

}  // namespace harvale
