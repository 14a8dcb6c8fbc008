#pragma once
/// Builds models from a file that lists their solids. Reading the file costs next to nothing: a model is built when it
/// is first asked for, and kept.
///
/// In the file, x points to a model's left hand; in the world, it points to the right. So all coordinates are mirrored
/// when a model is built.

#include <map>

#include "engine/draw/Model.h"
#include "engine/draw/Solid.h"

namespace harvale {

class ModelLibrary {
public:
    /// A file that cannot be read gives an empty library and a line in the log.
    static ModelLibrary Load(const std::string& path);
    explicit ModelLibrary(std::string text);
    ModelLibrary(const ModelLibrary&) = delete;

    /// Null when there is no such model, or when its description cannot be read; the log has the reason.
    std::shared_ptr<const Model> Find(std::string_view name);
    std::vector<std::string> Names() const;

private:
    struct PartRecord {
        std::string name, on;
        Vec3 pivot{0};
        std::vector<SolidShape> solids;
        HARVALE_RECORD(PartRecord, name, on, pivot, solids)
    };
    struct ModelRecord {
        std::string base;
        OrderedMap<std::string> colours;
        std::vector<SolidShape> solids;
        std::vector<PartRecord> parts;
        float scale = 1;
        /// Degrees by which parts are turned in `Model::whole`, by their names; "" turns all of it.
        OrderedMap<Vec3> pose;
        HARVALE_RECORD(ModelRecord, base, colours, solids, parts, scale, pose)
    };

    /// A model's description, merged with those of the models that it builds on. None when there is no such model or a
    /// description has a fault.
    std::optional<ModelRecord> Read(std::string_view name, int depth = 0) const;
    static ModelRecord Varied(ModelRecord base, const ModelRecord& variant);
    static std::shared_ptr<const Model> Build(std::string_view name, const ModelRecord& record);

    const std::string text;
    std::map<std::string_view, std::string_view> descriptions;  // each is a part of `text`
    std::map<std::string, std::shared_ptr<const Model>, std::less<>> models;
};

}  // namespace harvale
