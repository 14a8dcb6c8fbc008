#pragma once
/// Everything that stands and lives on a farm. The catalogue shares these lists with `LoadGameData` or `RoseFarmData`.

#include "server/records/Farm.h"
#include "session/Shared.h"

namespace harvale {

struct FarmLists {
    template <class T>
    using List = SharedList<T>;

    List<AssetBalance> playerAssetBal = List<AssetBalance>::Make();
    List<ObjPosition> assetObjPositions = List<ObjPosition>::Make();
    List<AnimalShed> animalSheds = List<AnimalShed>::Make();
    List<LandCrop> landCrops = List<LandCrop>::Make();
    List<TreeCrop> treeCrops = List<TreeCrop>::Make();
    List<AnimalFeed> animalFeeds = List<AnimalFeed>::Make();  ///< the latest feeding of each shed
    List<AnimalHealth> animalHealths = List<AnimalHealth>::Make();
    List<ShRoom> shRooms = List<ShRoom>::Make();
};

}  // namespace harvale
