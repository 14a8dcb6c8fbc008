#pragma once
/// Builds models from a file that lists their solids. Reading the file costs next to nothing: a model is built when it
/// is first asked for, and kept.
///
/// The file counts x towards a model's left hand. The world counts it towards the right, so everything is mirrored on
/// the way.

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
        /// How far parts are turned in pictures and where the model stands still: degrees by name, "" for all of it.
        OrderedMap<Vec3> pose;
        HARVALE_RECORD(ModelRecord, base, colours, solids, parts, scale, pose)
    };

    /// With everything that its bases say. None when there is no such model or its description has a fault.
    std::optional<ModelRecord> Read(std::string_view name, int depth = 0) const;
    static ModelRecord Varied(ModelRecord base, const ModelRecord& variant);
    static std::shared_ptr<const Model> Build(std::string_view name, const ModelRecord& record);

    const std::string text;
    std::map<std::string_view, std::string_view> descriptions;  // in the text
    std::map<std::string, std::shared_ptr<const Model>, std::less<>> models;
};

}  // namespace harvale
