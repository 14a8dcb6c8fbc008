#pragma once
/// What grows on a plot, the same for land and trees.

#include <string>

#include "server/records/Crops.h"

namespace harvale {

struct PlotCrop {
    int id = 0;                          ///< id of the server's record
    std::string seedAsset;               ///< "" for a tree
    std::string seededAt;                ///< "" for a tree
    std::string wateredAt, completedAt;  ///< "" while it waits for water
    std::string produce;                 ///< the crop or fruit
    int amount = 0;                      ///< of `produce`

    static PlotCrop Of(const LandCrop& crop) {
        return {crop.id,          crop.seedAsset, crop.seededAt,  crop.wateredAt,
                crop.completedAt, crop.cropAsset, crop.cropAmount};
    }
    static PlotCrop Of(const TreeCrop& crop) {
        return {crop.id, "", "", crop.wateredAt, crop.completedAt, crop.fruitAsset, crop.fruitAmount};
    }

    bool IsDry() const { return !seededAt.empty() && wateredAt.empty(); }
    bool IsGrowing() const { return !wateredAt.empty() && !completedAt.empty(); }
};

}  // namespace harvale
