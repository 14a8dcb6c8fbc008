#pragma once
/// The practice farm of the tutorial, which exists only on the device. It is made anew each time that farm appears; the
/// catalogue then holds these very lists. What the player does there is answered by `RoseFarmRequests`.

#include "engine/scene/Singletons.h"
#include "session/FarmLists.h"

namespace harvale {

class RoseFarmData : public SingletonMono<RoseFarmData> {
    HARVALE_COMPONENT(RoseFarmData)
public:
    Farm farm;
    Owner owner;
    FarmLists lists;

    /// Lake and wind turbine are full whenever somebody asks. What the well holds is up to the tutorial.
    StorageData GetStorages() const;
    /// Any other record of the description, such as `AvailableMills`.
    template <class Record>
    Record Read() const {
        return DecodeMapping<Record>(description).value_or(Record());
    }

protected:
    /// The catalogue takes the lists as soon as this farm's objects exist: too early for `OnStart`.
    void OnClaimed() override;

private:
    void ReadDescription();
    std::vector<ObjPosition> ReadPositions() const;
    void SetCropLandState();
    void FeedCows();
    void MakeAnimalsHealthy();

    std::string roseFarmJson;          // file with the description
    int noOfCropLandInGrownState = 1;  // so many crops, from the first, are ripe
    JsonValue description;
};

}  // namespace harvale
