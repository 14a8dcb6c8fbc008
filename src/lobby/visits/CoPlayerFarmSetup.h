#pragma once
/// Builds the farm that the player visits, as `FarmInit::coPlayerFarmDetails` describes it, and measures how long he
/// stays. Nothing here asks the server.

#include "engine/scene/Singletons.h"
#include "server/records/Farm.h"
#include "session/AssetInfo.h"
#include "session/Shared.h"

namespace harvale {

class CoPlayerFarmSetup : public SingletonMono<CoPlayerFarmSetup> {
    HARVALE_COMPONENT(CoPlayerFarmSetup)
public:
    Shared<FarmDetails> farmDetails;
    bool isSetupDone = false;

    /// One for each placed object.
    const std::vector<AssetInfo>& GetCoPlayerAssetsDataOnLand() const { return assetsDataOnLand; }
    int CountOf(std::string_view assetId) const;
    /// None for what stands in the scene from the start.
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

    Needed<GameObject> prefabGameObject;      // what stands there from the start
    Needed<GameObject> gameObjectsTransform;  // the rest goes below it

    std::vector<AssetInfo> assetsDataOnLand;
    std::vector<Ref<GameObject>> assetGameObjects;
    int64_t startTime = 0;  // Unix seconds
};

}  // namespace harvale
