#include "engine/host/Address.h"

#include "engine/host/ElementReader.h"
#include "engine/scene/World.h"
#include "engine/text/Numbers.h"
#include "engine/ui/Control.h"
#include "engine/ui/Pointer.h"

namespace harvale {
namespace {

Address::PlacedObjects thePlacedObjects;

Address::Found Missing(std::string sentence) {
    return {{}, std::move(sentence)};
}

/// Takes "[2]" or "{3}" off the end of a name and returns the number; 0 when there is none.
size_t TakeIndex(std::string_view& name, char open, char close) {
    const size_t begin = name.find(open);
    if (begin == std::string_view::npos || name.back() != close) return 0;
    const auto index = ParseInteger64(name.substr(begin + 1, name.size() - begin - 2));
    name = name.substr(0, begin);
    return size_t(index.value_or(-1));  // an invalid index matches nothing
}

Address::Found AlongPath(Ref<GameObject> from, std::string_view path) {
    while (!path.empty()) {
        const size_t slash = path.find('/');
        const std::string_view step = path.substr(0, slash);
        const auto index = ParseInteger64(step);
        const Ref<GameObject> next = index ? from->Child(size_t(*index)) : from->Find(step);
        if (!next) return Missing(fmt::format("{} has no child {}", from->name(), step));
        from = next;
        path = slash == std::string_view::npos ? std::string_view() : path.substr(slash + 1);
    }
    return {from, ""};
}

/// How prominent a label is: 0 when it is hidden or cut off, 2 when a tap reaches its control, else 1.
int Prominence(const GameObject& label) {
    const std::optional<Rect> place = ScreenRectOf(label);
    if (!place || !IsVisible(label) || CutOffBy(label, place->Center())) return 0;
    const Ref<Control> control = label.GetComponentInParent<Control>();
    return control && Pointer::Reaches(control->object()) ? 2 : 1;
}

/// Finds the most prominent label with this text: a tab, the title of its page and a button may all say "Sign in", and
/// the button is meant.
Address::Found ByShownText(std::string_view wanted) {
    Address::Found best = Missing(fmt::format("nothing shows the text \"{}\"", wanted));
    int highest = -1;
    for (const Ref<Text>& label : World::Get().FindAll<Text>()) {
        if (!label->isEnabled() || label->VisibleText() != wanted) continue;
        const int prominence = Prominence(label->object());
        if (prominence > highest) best = {label->object(), ""};
        highest = std::max(highest, prominence);
    }
    return best;
}

Address::Found ByPath(std::string_view path) {
    const size_t slash = std::min(path.find('/', 1), path.size());
    const std::string_view first = path.substr(1, slash - 1);
    const auto index = ParseInteger64(first);
    const std::vector<GameObject*>& roots = World::Get().Roots();
    for (size_t i = 0; i < roots.size(); ++i) {
        if (index ? size_t(*index) != i : roots[i]->name() != first) continue;
        const Address::Found found = AlongPath(roots[i], path.substr(std::min(slash + 1, path.size())));
        if (found) return found;
    }
    return Missing(fmt::format("there is no object {}", path));
}

Address::Found ByPositionId(std::string_view address) {
    const size_t slash = std::min(address.find('/'), address.size());
    const std::string_view id = address.substr(0, slash);
    const auto number = ParseInteger64(id);
    if (!number || !thePlacedObjects) return Missing("there are no placed objects here");
    const Ref<GameObject> object = thePlacedObjects(*number);
    if (!object) return Missing(fmt::format("no placed object has the position id {}", id));
    return AlongPath(object, address.substr(std::min(slash + 1, address.size())));
}

/// A living component by the name of its class, "Crop{3}" being the fourth.
Component* FindComponent(std::string_view name, std::string& error) {
    const size_t wanted = TakeIndex(name, '{', '}');
    const ComponentType* type = ComponentType::Find(name);
    if (!type) {
        error = fmt::format("there is no component {}", name);
        return nullptr;
    }
    // Counts in the order of the scene, but shown objects first: a hidden twin of a panel is rarely what is meant.
    size_t count = 0;
    Component* found = nullptr;
    for (const bool isShown : {true, false}) {
        for (const GameObject* root : World::Get().Roots()) {
            root->ForEachDescendant(*type, !isShown, [&](Component& component) {
                if (component.IsObjectActive() == isShown && count++ == wanted) found = &component;
            });
        }
        if (found) return found;
    }
    error = fmt::format("{} {} here", count == 0 ? "there is no" : "there are fewer", name);
    return nullptr;
}

/// What a field refers to: an object, a component, or an entry of a list of them.
Referable* FollowField(Component& component, std::string_view name, std::string& error) {
    const size_t index = TakeIndex(name, '[', ']');
    const FieldInfo* field = component.type().fields->Find(name);
    if (!field) {
        error = fmt::format("{} has no field {}", component.type().name, name);
        return nullptr;
    }
    const FieldType* type = field->type;
    void* place = field->In(&component);
    if (const FieldType* entry = type->EntryType()) {
        if (index >= type->Count(place)) {
            error = fmt::format("{}.{} has only {} entries", component.type().name, name, type->Count(place));
            return nullptr;
        }
        place = type->Entry(place, index);
        type = entry;
    }
    const ReferenceKind* reference = AsReference(*type);
    Referable* target = reference ? reference->Get(place) : nullptr;
    if (!target) error = fmt::format("{}.{} refers to nothing", component.type().name, name);
    return target;
}

Address::Found ByComponent(std::string_view address) {
    const size_t slash = address.find('/');
    std::string_view fields = address.substr(0, slash);
    std::string error;
    size_t dot = fields.find('.');
    Component* component = FindComponent(fields.substr(0, dot), error);
    GameObject* object = component ? &component->object() : nullptr;
    while (object && dot != std::string_view::npos) {
        fields.remove_prefix(dot + 1);
        dot = fields.find('.');
        Referable* target = component ? FollowField(*component, fields.substr(0, dot), error) : nullptr;
        component = dynamic_cast<Component*>(target);
        object = component ? &component->object() : dynamic_cast<GameObject*>(target);
    }
    if (!object) return Missing(error);
    return AlongPath(object, slash == std::string_view::npos ? std::string_view() : address.substr(slash + 1));
}

}  // namespace

void Address::SetPlacedObjects(PlacedObjects placedObjects) {
    thePlacedObjects = std::move(placedObjects);
}

Address::Found Address::Find(std::string_view address) {
    if (address.empty()) return Missing("the address is empty");
    if (address.starts_with("text:")) return ByShownText(address.substr(5));
    if (address.starts_with("object:")) return ByPositionId(address.substr(7));
    if (address.starts_with('/')) return ByPath(address);
    return ByComponent(address);
}

/// The object's name, or its index among its siblings when the name is missing, is a number, contains a slash, or
/// belongs to an earlier sibling, too.
static std::string StepTo(const GameObject& object) {
    const std::string& name = object.name();
    const bool isPlain = !name.empty() && !ParseInteger64(name) && name.find('/') == std::string::npos;
    const std::vector<GameObject*>& siblings = object.parent() ? object.parent()->children() : World::Get().Roots();
    const auto first = std::find_if(siblings.begin(), siblings.end(),
                                    [&](const GameObject* sibling) { return sibling->name() == name; });
    return isPlain && *first == &object ? name : std::to_string(object.SiblingIndex());
}

std::string Address::Of(const GameObject& object) {
    std::string path;
    for (const GameObject* step = &object; step; step = step->parent()) path = "/" + StepTo(*step) + path;
    return path;
}

}  // namespace harvale
