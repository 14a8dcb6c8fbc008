#include "engine/scene/SceneFile.h"

#include <map>

#include "engine/base/Log.h"
#include "engine/scene/RectTransform.h"
#include "engine/storage/Files.h"
#include "engine/text/Text.h"

namespace harvale {
namespace {

std::string& FolderSetting() {
    static std::string folder = "scenes";
    return folder;
}

std::vector<std::string>& Problems() {
    static std::vector<std::string> problems;
    return problems;
}

std::map<std::string, Ref<GameObject>, std::less<>>& Templates() {
    static std::map<std::string, Ref<GameObject>, std::less<>> templates;
    return templates;
}

std::optional<JsonValue> ReadDescription(std::string_view name, std::string& error) {
    const std::optional<std::string> text = ReadFile(fmt::format("{}/{}.json", FolderSetting(), name));
    if (text) return JsonValue::Parse(*text, &error);
    error = "there is no such file";
    return std::nullopt;
}

bool IsComponentName(std::string_view member) {
    return !member.empty() && member[0] >= 'A' && member[0] <= 'Z';
}

Quat ReadRotation(const JsonValue& value) {
    Vec3 degrees{0};
    if (value.IsNumber())
        degrees.y = float(value.AsNumber());
    else
        ReadField(degrees, value);
    return EulerRotation(degrees);
}

/// Named places of `"rect": {"anchor": "..."}`: minimum and maximum anchor, and the pivot that goes with them.
struct AnchorName {
    std::string_view name;
    Vec2 min, max, pivot;
};
constexpr float half = 0.5F;
const AnchorName anchorNames[] = {
    {"center", {half, half}, {half, half}, {half, half}},
    {"left", {0, half}, {0, half}, {0, half}},
    {"right", {1, half}, {1, half}, {1, half}},
    {"top", {half, 1}, {half, 1}, {half, 1}},
    {"bottom", {half, 0}, {half, 0}, {half, 0}},
    {"topLeft", {0, 1}, {0, 1}, {0, 1}},
    {"topRight", {1, 1}, {1, 1}, {1, 1}},
    {"bottomLeft", {0, 0}, {0, 0}, {0, 0}},
    {"bottomRight", {1, 0}, {1, 0}, {1, 0}},
    {"fill", {0, 0}, {1, 1}, {half, half}},
    {"fillTop", {0, 1}, {1, 1}, {half, 1}},
    {"fillBottom", {0, 0}, {1, 0}, {half, 0}},
    {"fillLeft", {0, 0}, {0, 1}, {0, half}},
    {"fillRight", {1, 0}, {1, 1}, {1, half}},
};

}  // namespace

/// Reads one file into a tree that is not part of the scene yet.
class SceneReader {
public:
    SceneReader(std::string file) : file(std::move(file)) {}

    Ref<GameObject> Read(const JsonValue& node, GameObject& parent) {
        const Ref<GameObject> root = ReadObject(node, parent);
        if (root) SetReferences(*root);
        return root;
    }

private:
    /// A field that holds references, to be filled when all objects of the file exist.
    struct PendingField {
        Ref<Component> component;
        const FieldInfo* field;
        JsonValue value;
    };

    Ref<GameObject> ReadObject(const JsonValue& node, GameObject& parent) {
        const std::string& base = node["use"].AsText();
        Ref<GameObject> object;
        if (base.empty()) {
            object = GameObject::Create(node["name"].AsText(), parent);
            if (parent.rect() || node.Find("rect")) object->AddComponent<RectTransform>();
        } else if (const Ref<GameObject> original = SceneFile::Template(base)) {
            object = GameObject::Clone(*original, parent);
        } else {
            Report(node["name"].AsText(), fmt::format("there is no template {}", base));
            return {};
        }
        Apply(node, *object);
        return object;
    }

    void Apply(const JsonValue& node, GameObject& object) {
        for (const auto& [member, value] : node.Members()) {
            if (member == "text") continue;  // set last: its label may come later in the file
            if (IsComponentName(member))
                ReadComponents(member, value, object);
            else if (!ReadProperty(member, value, object))
                Report(object.name(), fmt::format("unknown member \"{}\"", member));
        }
        const JsonValue* words = node.Find("text");
        if (words && !SetFirstText(*words, object)) Report(object.name(), "nothing here shows a text");
    }

    bool ReadProperty(std::string_view member, const JsonValue& value, GameObject& object) {
        if (member == "use" || member == "//") return true;
        if (member == "name") return object.SetName(value.AsText()), true;
        if (member == "active") return object.SetActive(value.AsBool(true)), true;
        if (member == "tag") return object.SetTag(value.AsText()), true;
        if (member == "layer") return object.SetLayer(value.AsText()), true;
        if (member == "slot") return object.isSlot = value.AsBool(), true;
        if (member == "rect") return ReadRect(value, object), true;
        if (member == "rotation") return object.transform.SetLocalRotation(ReadRotation(value)), true;
        if (member == "position") {
            Vec3 position{0};
            return ReadField(position, value) && (object.transform.SetLocalPosition(position), true);
        }
        if (member == "scale") {
            Vec3 scale{float(value.AsNumber(1))};
            return (value.IsNumber() || ReadField(scale, value)) && (object.transform.SetLocalScale(scale), true);
        }
        if (member == "children") {
            GameObject& slot = SlotOf(object);
            for (const JsonValue& child : value.Items()) ReadObject(child, slot);
            return true;
        }
        if (member == "in") {
            for (const auto& [path, changes] : value.Members()) {
                const Ref<GameObject> inner = FindInside(object, path);
                if (inner)
                    Apply(changes, *inner);
                else
                    Report(object.name(), fmt::format("there is no \"{}\" below it", path));
            }
            return true;
        }
        return false;
    }

    /// Finds an object below another by its path, which may leave out levels: "Card/Title" finds
    /// "Card/Face/Header/Title".
    static Ref<GameObject> FindInside(GameObject& object, std::string_view path) {
        Ref<GameObject> found = object;
        while (found && !path.empty()) {
            const size_t slash = path.find('/');
            const std::string_view step = path.substr(0, slash);
            found = FindNearest(*found, [step](const GameObject& below) { return below.name() == step; });
            path = slash == std::string_view::npos ? std::string_view() : path.substr(slash + 1);
        }
        return found;
    }

    /// Finds the first object below that is `wanted`, level by level: a panel's own "Holder" comes before that of an
    /// inner panel.
    template <class Wanted>
    static GameObject* FindNearest(const GameObject& object, Wanted wanted) {
        std::vector<GameObject*> below = object.children();
        for (size_t i = 0; i < below.size(); ++i) {
            if (wanted(*below[i])) return below[i];
            below.insert(below.end(), below[i]->children().begin(), below[i]->children().end());
        }
        return nullptr;
    }

    /// Sets the text of a control or label: the first field named "text" on the object or below it.
    static bool SetFirstText(const JsonValue& value, GameObject& object) {
        bool isSet = false;
        object.ForEachDescendant(Component::StaticType(), true, [&](Component& component) {
            const FieldInfo* field = isSet ? nullptr : component.type().fields->Find("text");
            isSet = isSet || (field && field->type->Read(field->In(&component), value, {}));
        });
        return isSet;
    }

    static GameObject& SlotOf(GameObject& object) {
        if (object.isSlot) return object;
        for (GameObject* child : object.children()) {
            GameObject& slot = SlotOf(*child);
            if (slot.isSlot) return slot;
        }
        return object;
    }

    void ReadRect(const JsonValue& value, GameObject& object) {
        const Ref<RectTransform> rect = object.GetOrAddComponent<RectTransform>();
        for (const auto& [member, setting] : value.Members()) {
            Vec2 pair{0};
            Vec4 edges{0};
            if (member == "anchor" && setting.IsText())
                SetNamedAnchor(setting.AsText(), *rect);
            else if (member == "anchor" && ReadField(edges, setting))
                Stretch(*rect, {edges.x, edges.y}, {edges.z, edges.w});
            else if (member == "pivot" && ReadField(pair, setting))
                rect->SetPivot(pair);
            else if (member == "at" && ReadField(pair, setting))
                rect->SetAnchoredPosition(pair);
            else if (member == "size" && ReadField(pair, setting))
                rect->SetSizeDelta(pair);
            else if (member == "inset" && ReadField(edges, setting)) {
                rect->SetOffsetMin({edges.x, edges.y});
                rect->SetOffsetMax({-edges.z, -edges.w});
            } else {
                Report(object.name(), fmt::format("\"rect\" has no \"{}\" like that", member));
            }
        }
    }

    void SetNamedAnchor(std::string_view name, RectTransform& rect) {
        for (const AnchorName& anchor : anchorNames) {
            if (anchor.name != name) continue;
            rect.SetPivot(anchor.pivot);
            return Stretch(rect, anchor.min, anchor.max);
        }
        Report(rect.object().name(), fmt::format("there is no anchor \"{}\"", name));
    }

    /// Sets the anchors. Along an axis on which they differ, the element becomes as large as the part of its parent
    /// between them.
    static void Stretch(RectTransform& rect, Vec2 min, Vec2 max) {
        rect.SetAnchors(min, max);
        rect.SetSizeDelta(rect.SizeDelta() * Vec2(min.x == max.x, min.y == max.y));
    }

    void ReadComponents(const std::string& name, const JsonValue& value, GameObject& object) {
        const ComponentType* type = ComponentType::Find(name);
        if (!type) {
            Report(object.name(), fmt::format("unknown component {}", name));
        } else if (value.IsList()) {
            for (const JsonValue& fields : value.Items()) ReadFields(fields, object.AddComponent(*type));
        } else {
            Component* component = object.FindComponent(*type);
            ReadFields(value, component ? component : object.AddComponent(*type));
        }
    }

    void ReadFields(const JsonValue& fields, Component* component) {
        if (!component) return;
        for (const auto& [name, value] : fields.Members()) {
            const FieldInfo* field = component->type().fields->Find(name);
            if (!field) {
                Report(component->object().name(), fmt::format("{} has no field \"{}\"", component->type().name, name));
            } else if (HoldsReferences(*component, *field)) {
                pending.push_back({component, field, value});
            } else if (!field->type->Read(field->In(component), value, {})) {
                Report(component->object().name(),
                       fmt::format("{}.{} cannot be {}", component->type().name, name, value.ToJson()));
            }
        }
    }

    static bool HoldsReferences(const Component& component, const FieldInfo& field) {
        for (const FieldInfo& reference : component.type().referenceFields) {
            if (reference.offset == field.offset) return true;
        }
        return false;
    }

    // --- References ---

    void SetReferences(GameObject& root) {
        for (const PendingField& next : pending) {
            if (!next.component) continue;
            next.field->type->Read(next.field->In(next.component.Get()), next.value, {});
            SetReference(*next.field->type, next.field->In(next.component.Get()), next.value, *next.component, root);
        }
        root.ForEachDescendant(Component::StaticType(), true, [&](Component& component) { BindByName(component); });
    }

    void SetReference(const FieldType& type, void* field, const JsonValue& value, Component& component,
                      GameObject& root) {
        if (const ReferenceKind* reference = AsReference(type)) {
            if (value.AsText().empty()) return reference->Set(field, nullptr);
            SetByName(*reference, field, value.AsText(), component, root);
        } else if (const FieldType* entry = type.EntryType()) {
            for (size_t i = 0; i < type.Count(field) && i < value.Items().size(); ++i) {
                SetReference(*entry, type.Entry(field, i), value.Items()[i], component, root);
            }
        } else if (const RecordInfo* record = type.Record()) {
            for (const auto& [name, member] : value.Members()) {
                const FieldInfo* inner = record->Find(name);
                if (inner) SetReference(*inner->type, inner->In(field), member, component, root);
            }
        }
    }

    void SetByName(const ReferenceKind& kind, void* field, const std::string& name, Component& component,
                   GameObject& root) {
        Referable* target = FindTarget(kind, name, component.object());
        for (GameObject* above = component.object().parent(); !target && above && !above->IsTemplateRoot();
             above = above->parent()) {
            target = FindTarget(kind, name, *above);
        }
        if (target)
            kind.Set(field, target);
        else
            Report(component.object().name(), fmt::format("{} finds no \"{}\"", component.type().name, name));
    }

    /// Finds an object by name or path at or below another, or the wanted component on or below that object.
    static Referable* FindTarget(const ReferenceKind& kind, std::string_view name, GameObject& from) {
        const Ref<GameObject> object =
            from.name() == name || name == "." ? Ref<GameObject>(from) : FindInside(from, name);
        return object ? TargetIn(kind, *object) : nullptr;
    }

    /// The object itself or the wanted component, which may be on an object below, such as the `Text` of a pill.
    static Referable* TargetIn(const ReferenceKind& kind, GameObject& object) {
        if (!kind.Target()) return &object;
        return object.FindDescendantComponent(*kind.Target(), true);
    }

    void BindByName(Component& component) {
        for (const FieldInfo& field : component.type().referenceFields) {
            const ReferenceKind* kind = AsReference(*field.type);
            if (!kind || kind->Get(field.In(&component))) continue;
            GameObject* named = FindNearest(component.object(), [&field](const GameObject& below) {
                return EqualsIgnoreCase(below.name(), field.name);
            });
            Referable* target = named ? TargetIn(*kind, *named) : nullptr;
            if (target)
                kind->Set(field.In(&component), target);
            else if (kind->IsNeeded())
                Report(component.object().name(), fmt::format("{}.{} is empty", component.type().name, field.name));
        }
    }

    void Report(std::string_view object, const std::string& problem) {
        Problems().push_back(fmt::format("{}: {}: {}", file, object, problem));
        Log::Warning("{}", Problems().back());
    }

    std::string file;
    std::vector<PendingField> pending;
};

void SceneFile::SetFolder(std::string folder) {
    FolderSetting() = std::move(folder);
}
const std::string& SceneFile::Folder() {
    return FolderSetting();
}
std::vector<std::string> SceneFile::TakeProblems() {
    return std::exchange(Problems(), {});
}

static Ref<GameObject> ReadTree(std::string_view name) {
    std::string error;
    const std::optional<JsonValue> description = ReadDescription(name, error);
    if (description) return SceneReader(std::string(name)).Read(*description, GameObject::TemplateRoot());
    Problems().push_back(fmt::format("{}: {}", name, error));
    Log::Error("{}", Problems().back());
    return {};
}

Ref<GameObject> SceneFile::Template(std::string_view name) {
    const auto [known, isNew] = Templates().try_emplace(std::string(name));
    // The entry exists before the file is read: a file that builds on itself finds it empty, which is reported.
    if (isNew) known->second = ReadTree(name);
    return known->second;
}

Ref<GameObject> SceneFile::Parse(const JsonValue& description) {
    return SceneReader("text").Read(description, GameObject::TemplateRoot());
}

Ref<GameObject> SceneFile::Make(std::string_view name, Ref<GameObject> parent) {
    const Ref<GameObject> original = Template(name);
    return original ? GameObject::Clone(*original, parent) : nullptr;
}

Ref<GameObject> SceneFile::Load(std::string_view name) {
    const Ref<GameObject> scene = ReadTree(name);
    if (scene) scene->Release();
    return scene;
}

void SceneFile::ForgetTemplates() {
    Templates().clear();
    GameObject::FreeTemplates();
}

}  // namespace harvale
