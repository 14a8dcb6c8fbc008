#include "engine/draw/ModelLibrary.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/base/Log.h"
#include "engine/draw/Palette.h"
#include "engine/storage/Files.h"

namespace harvale {

namespace {

/// Most bases that a model can have, each the base of the one before: a longer chain is taken for a circle.
constexpr int longestChain = 8;
const Mat4 mirrored = glm::scale(Mat4(1), Vec3(-1, 1, 1));

/// Walks over a JSON text and notes where the members of the outermost object stand, without reading them.
std::map<std::string_view, std::string_view> FindMembers(std::string_view text) {
    std::map<std::string_view, std::string_view> members;
    std::string_view lastText, name;
    size_t start = 0;
    int depth = 0;
    for (size_t i = 0; i < text.size(); ++i) {
        const char c = text[i];
        if (c == '"') {
            const size_t end = std::min(text.find('"', i + 1), text.size());
            lastText = text.substr(i + 1, end - i - 1);
            i = end;
        } else if (c == '{' || c == '[') {
            if (++depth == 2) start = i, name = lastText;
        } else if (c == '}' || c == ']') {
            if (--depth == 1) members[name] = text.substr(start, i + 1 - start);
        }
    }
    return members;
}

void Recolour(std::vector<SolidShape>& solids, const OrderedMap<std::string>& colours) {
    for (SolidShape& solid : solids) {
        if (const std::string* change = FindIn(colours, solid.colour)) solid.colour = *change;
    }
}

void Scale(std::vector<SolidShape>& solids, float scale) {
    for (SolidShape& solid : solids) solid.scale *= scale;
}

std::shared_ptr<Mesh> BuildMesh(std::string_view model, const std::vector<SolidShape>& solids, Vec3 pivot) {
    const auto mesh = std::make_shared<Mesh>();
    const Mat4 place = mirrored * glm::translate(Mat4(1), -pivot);
    for (const SolidShape& solid : solids) {
        const auto color = Palette::Find(solid.colour);
        if (!color) Log::Warning("The model {} has a colour that the palette lacks: {}.", model, solid.colour);
        if (AppendSolid(*mesh, solid, color.value_or(Color{}), place)) continue;
        Log::Warning("The model {} has a solid of an unknown shape: {}.", model, solid.shape);
    }
    mesh->UpdateNormals();
    return mesh;
}

/// How a pose turns a part. Angles about y and z change their sign, as the file's x axis is mirrored.
Mat4 TurnOf(std::string_view part, const OrderedMap<Vec3>& pose) {
    const Vec3* turn = FindIn(pose, part);
    if (!turn) return Mat4(1);
    const Vec3 angles = glm::radians(*turn * Vec3(1, -1, -1));
    Mat4 place = glm::rotate(Mat4(1), angles.x, {1, 0, 0});
    place = glm::rotate(place, angles.y, {0, 1, 0});
    return glm::rotate(place, angles.z, {0, 0, 1});
}

/// Index of the part with this name; -1, the model itself, when no earlier part has it.
int IndexOf(const std::vector<ModelPart>& parts, std::string_view name) {
    const auto found = std::find_if(parts.begin(), parts.end(), [&](const ModelPart& p) { return p.name == name; });
    return found == parts.end() ? -1 : int(found - parts.begin());
}

std::shared_ptr<Mesh> Joined(const Model& model, const OrderedMap<Vec3>& pose) {
    const auto whole = std::make_shared<Mesh>();
    const Mat4 stand = TurnOf("", pose);
    whole->Append(*model.body, stand);
    std::vector<Mat4> places;
    for (const ModelPart& part : model.parts) {
        const Mat4& carrier = part.carrier < 0 ? stand : places[size_t(part.carrier)];
        places.push_back(glm::translate(carrier, model.PlaceOnCarrier(part)) * TurnOf(part.name, pose));
        if (part.mesh) whole->Append(*part.mesh, places.back());
    }
    return whole;
}

}  // namespace

const ModelPart* Model::FindPart(std::string_view part) const {
    const auto found = std::find_if(parts.begin(), parts.end(), [&](const ModelPart& p) { return p.name == part; });
    return found == parts.end() ? nullptr : &*found;
}

ModelLibrary ModelLibrary::Load(const std::string& path) {
    std::optional<std::string> text = ReadFile(path);
    if (!text) Log::Error("The models cannot be read from {}.", path);
    return ModelLibrary(std::move(text).value_or(""));
}

ModelLibrary::ModelLibrary(std::string allModels) : text(std::move(allModels)), descriptions(FindMembers(text)) {}

std::vector<std::string> ModelLibrary::Names() const {
    std::vector<std::string> names;
    for (const auto& [name, description] : descriptions) names.emplace_back(name);
    return names;
}

std::shared_ptr<const Model> ModelLibrary::Find(std::string_view name) {
    const auto known = models.find(name);
    if (known != models.end()) return known->second;
    const std::optional<ModelRecord> record = Read(name);
    return models[std::string(name)] = record ? Build(name, *record) : nullptr;
}

std::optional<ModelLibrary::ModelRecord> ModelLibrary::Read(std::string_view name, int depth) const {
    const auto description = descriptions.find(name);
    if (description == descriptions.end() || depth > longestChain) {
        Log::Warning("There is no model {}.", name);
        return std::nullopt;
    }
    std::string problem;
    const std::optional<JsonValue> value = JsonValue::Parse(description->second, &problem);
    ModelRecord record;
    if (!value || !ReadRecord(&record, ModelRecord::Fields(), *value, {})) {
        Log::Error("The model {} cannot be read: {}", name, problem);
        return std::nullopt;
    }
    if (record.base.empty()) return Varied({}, record);
    const std::optional<ModelRecord> base = Read(record.base, depth + 1);
    if (!base) return std::nullopt;
    return Varied(*base, record);
}

ModelLibrary::ModelRecord ModelLibrary::Varied(ModelRecord base, const ModelRecord& variant) {
    Recolour(base.solids, variant.colours);
    for (PartRecord& part : base.parts) Recolour(part.solids, variant.colours);
    base.solids.insert(base.solids.end(), variant.solids.begin(), variant.solids.end());
    for (const PartRecord& part : variant.parts) {
        const auto known =
            std::find_if(base.parts.begin(), base.parts.end(), [&](auto& p) { return p.name == part.name; });
        if (known == base.parts.end())
            base.parts.push_back(part);
        else
            known->solids.insert(known->solids.end(), part.solids.begin(), part.solids.end());
    }
    base.pose.insert(base.pose.begin(), variant.pose.begin(), variant.pose.end());  // `FindIn` takes the first match
    Scale(base.solids, variant.scale);
    for (PartRecord& part : base.parts) {
        Scale(part.solids, variant.scale);
        part.pivot *= variant.scale;
    }
    return base;
}

std::shared_ptr<const Model> ModelLibrary::Build(std::string_view name, const ModelRecord& record) {
    const auto model = std::make_shared<Model>();
    model->name = name;
    model->body = BuildMesh(name, record.solids, Vec3(0));
    for (const PartRecord& part : record.parts) {
        ModelPart made{part.name, IndexOf(model->parts, part.on), part.pivot * Vec3(-1, 1, 1)};
        if (!part.solids.empty()) made.mesh = BuildMesh(name, part.solids, part.pivot);
        model->parts.push_back(std::move(made));
    }
    model->whole = Joined(*model, record.pose);
    return model;
}

}  // namespace harvale
