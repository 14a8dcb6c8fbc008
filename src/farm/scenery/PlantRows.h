#pragma once
/// The plants of a field, one on each mark of its soil: {"PlantRows": {"plant": "cornRipe"}}. They are one mesh, which
/// all fields of the kind share, and sway in the wind. Plants of the first stages make the soil wet while they show.

#include "engine/draw/Mesh.h"
#include "engine/scene/Component.h"

namespace harvale {

class ModelView;

class PlantRows : public Component {
    HARVALE_COMPONENT(PlantRows)
protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    std::string plant;  ///< name of the plant's model
    float size = 1;     ///< scale of each plant
    bool standsOnWetSoil = false;
    Ref<ModelView> soil;
};

/// Shows a single part of a model, such as the fruit of a tree: {"ModelPartView": {"model": "appleTreeRipe", "part":
/// "fruit"}}.
class ModelPartView : public Component {
    HARVALE_COMPONENT(ModelPartView)
protected:
    void OnCreate() override;

private:
    std::string model, part;
};

}  // namespace harvale
