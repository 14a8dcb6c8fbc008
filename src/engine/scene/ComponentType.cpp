#include "engine/scene/ComponentType.h"

#include <map>

namespace harvale {
namespace {

std::map<std::string_view, const ComponentType*>& ByName() {
    static std::map<std::string_view, const ComponentType*> types;
    return types;
}

/// True for references, and for lists and records that contain any.
bool HoldsReferences(const FieldType& type) {
    if (AsReference(type)) return true;
    if (type.EntryType()) return HoldsReferences(*type.EntryType());
    const RecordInfo* record = type.Record();
    if (!record) return false;
    for (const FieldInfo& field : record->fields) {
        if (HoldsReferences(*field.type)) return true;
    }
    return false;
}

}  // namespace

const ReferenceKind* AsReference(const FieldType& type) {
    return dynamic_cast<const ReferenceKind*>(&type);
}

void SplitFields(ComponentType& type) {
    for (const RecordInfo* info = type.fields; info; info = info->base) {
        for (const FieldInfo& field : info->fields) {
            (HoldsReferences(*field.type) ? type.referenceFields : type.plainFields).push_back(field);
        }
    }
}

const ComponentAction* ComponentType::FindAction(std::string_view action) const {
    for (const ComponentType* type = this; type; type = type->base) {
        for (const ComponentAction& candidate : *type->actions) {
            if (candidate.name == action) return &candidate;
        }
    }
    return nullptr;
}

void ComponentType::Register(std::initializer_list<const ComponentType*> types) {
    for (const ComponentType* type : types) ByName().emplace(type->name, type);
}

const ComponentType* ComponentType::Find(std::string_view name) {
    const auto found = ByName().find(name);
    return found == ByName().end() ? nullptr : found->second;
}

int ComponentType::NewList() {
    static int lists = 0;
    return lists++;
}

}  // namespace harvale
