#pragma once
/// The practice farm of the tutorial, which exists only on the device. Its lists are made anew each time the farm
/// appears, and shared with the catalogue. `RoseFarmRequests` answers what the player does there.

#include "engine/scene/Singletons.h"
#include "server/records/Farm.h"
#include "server/records/Mills.h"
#include "server/records/Storages.h"
#include "session/FarmLists.h"

namespace harvale {

class RoseFarmData : public SingletonMono<RoseFarmData> {
    HARVALE_COMPONENT(RoseFarmData)
public:
    Farm farm;
    Owner owner;
    FarmLists lists;

    /// Lake and wind turbine, both full. The tutorial itself decides what the well holds.
    StorageData GetStorages() const;
    /// Any other record of the description, such as `AvailableMills`.
    template <class Record>
    Record Read() const {
        return DecodeMapping<Record>(description).value_or(Record());
    }

protected:
    /// Makes the lists. The catalogue takes them as soon as the farm's objects exist: `OnStart` would be too late.
    void OnClaimed() override;

private:
    void ReadDescription();
    std::vector<ObjPosition> ReadPositions() const;
    void SetCropLandState();
    void FeedCows();
    void MakeAnimalsHealthy();

    std::string roseFarmJson;          // file with the description
    int noOfCropLandInGrownState = 1;  // number of crops, from the first, that are ripe
    JsonValue description;
};

}  // namespace harvale
