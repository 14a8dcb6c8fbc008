// Copies a tree of objects field by field.

#include <vector>

#include "engine/scene/GameObject.h"
#include "engine/scene/RectTransform.h"

namespace harvale {

/// While a tree is copied, each original knows its copy; references between originals are then turned to the copies.
class Cloner {
public:
    GameObject* Copy(GameObject& original, GameObject* parent) {
        GameObject* copy = CopyObject(original, parent);
        for (const auto& [source, target] : components) CopyFields(*source, *target);
        for (Referable* source : originals) source->twin = nullptr;
        return copy;
    }

private:
    GameObject* CopyObject(GameObject& original, GameObject* parent) {
        auto* copy = new GameObject(original.name_);
        copy->tag_ = original.tag_;
        copy->layer_ = original.layer_;
        copy->isActiveSelf = original.isActiveSelf;
        copy->isSlot = original.isSlot;
        copy->transform.localPosition = original.transform.localPosition;
        copy->transform.localScale = original.transform.localScale;
        copy->transform.localRotation = original.transform.localRotation;
        copy->transform.eulerDegrees = original.transform.eulerDegrees;
        Remember(original, *copy);
        copy->Attach(parent);
        copy->components_.reserve(original.components_.size());
        for (Component* component : original.components_) {
            Component* twin = component->type().create();
            twin->owner = copy;
            copy->components_.push_back(twin);
            if (component == original.rect_) copy->rect_ = static_cast<RectTransform*>(twin);
            Remember(*component, *twin);
            components.emplace_back(component, twin);
        }
        copy->children_.reserve(original.children_.size());
        for (GameObject* child : original.children_) CopyObject(*child, copy);
        return copy;
    }

    void Remember(Referable& original, Referable& copy) {
        original.twin = &copy;
        originals.push_back(&original);
    }

    static void CopyFields(const Component& source, Component& target) {
        const ComponentType& type = source.type();
        for (const FieldInfo& field : type.plainFields) field.type->Copy(field.In(&target), field.In(&source));
        for (const FieldInfo& field : type.referenceFields) {
            field.type->Copy(field.In(&target), field.In(&source));
            TurnToCopies(*field.type, field.In(&target));
        }
    }

    static void TurnToCopies(const FieldType& type, void* field) {
        if (const ReferenceKind* reference = AsReference(type)) {
            const Referable* target = reference->Get(field);
            if (target && target->twin) reference->Set(field, target->twin);
        } else if (const FieldType* entry = type.EntryType()) {
            for (size_t i = 0; i < type.Count(field); ++i) TurnToCopies(*entry, type.Entry(field, i));
        } else if (const RecordInfo* record = type.Record()) {
            for (const FieldInfo& inner : record->fields) TurnToCopies(*inner.type, inner.In(field));
        }
    }

    std::vector<Referable*> originals;
    std::vector<std::pair<Component*, Component*>> components;
};

Ref<GameObject> GameObject::Clone(GameObject& original, Ref<GameObject> parent) {
    GameObject* copy = Cloner().Copy(original, parent.Get());
    copy->UpdateActive(parent ? parent->IsActive() : true);
    return copy;
}

Ref<GameObject> GameObject::Clone(GameObject& original, Vec3 position, Quat rotation, Ref<GameObject> parent) {
    GameObject* copy = Cloner().Copy(original, parent.Get());
    copy->transform.SetPosition(position);
    copy->transform.SetRotation(rotation);
    copy->UpdateActive(parent ? parent->IsActive() : true);
    return copy;
}

}  // namespace harvale
