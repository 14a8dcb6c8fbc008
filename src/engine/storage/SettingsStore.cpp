#include "engine/storage/SettingsStore.h"

#include <filesystem>

#include "engine/base/Log.h"
#include "engine/json/FieldTypes.h"
#include "engine/storage/Files.h"

namespace harvale {

SettingsStore::SettingsStore(std::string folder)
    : plain{folder + "/settings.json", false}, secrets{folder + "/secrets.json", true} {
    std::error_code error;
    std::filesystem::create_directories(folder, error);
    if (error) Log::Error("Could not create the settings folder {}: {}", folder, error.message());
    Load(plain);
    Load(secrets);
    for (const auto& [key, value] : secrets.values) secretKeys.insert(key);
}

SettingsStore::~SettingsStore() {
    Save();
}

void SettingsStore::Load(File& file) {
    std::error_code unreachable;
    if (!std::filesystem::exists(file.path, unreachable)) return;
    const std::optional<std::string> text = ReadFile(file.path);
    const std::optional<JsonValue> document = text ? JsonValue::Parse(*text) : std::nullopt;
    if (document && document->IsObject()) {
        file.values = Values(document->Members().begin(), document->Members().end());
        return;
    }
    const std::optional<std::string> aside = KeepAside(file.path);
    file.mayBeWritten = aside.has_value();
    if (aside)
        Log::Error("The settings in {} cannot be read. They are kept as {}, and new ones begin.", file.path, *aside);
    else
        Log::Error("The settings in {} cannot be read or renamed. New ones will not be saved.", file.path);
}

bool SettingsStore::Save(File& file) {
    if (!file.hasChanged) return true;
    if (!file.mayBeWritten) return false;
    const std::string text = JsonValue(JsonValue::Object(file.values.begin(), file.values.end())).ToJson(2) + "\n";
    file.hasChanged = !WriteFile(file.path, text, file.isSecret ? Readers::OwnerOnly : Readers::Everyone);
    return !file.hasChanged;
}

/// Secrets go first: a value on its way from the plain file to the other is at no moment in neither.
bool SettingsStore::Save() {
    return Save(secrets) && Save(plain);
}

void SettingsStore::MarkSecret(std::string_view key) {
    secretKeys.emplace(key);
    const auto exposed = plain.values.find(key);
    if (exposed == plain.values.end()) return;
    // A crash on its way may have left it in both files: the secret one is newer, and stays.
    secrets.values.insert(plain.values.extract(exposed));
    secrets.hasChanged = plain.hasChanged = true;
    Save();
}

const JsonValue& SettingsStore::Read(std::string_view key) const {
    static const JsonValue none(nullptr);
    const Values& values = FileOf(key).values;
    const auto entry = values.find(key);
    return entry == values.end() ? none : entry->second;
}

void SettingsStore::Write(std::string_view key, JsonValue value) {
    if (value.IsNull()) return Delete(key);
    if (Read(key) == value) return;
    File& file = FileOf(key);
    file.values.insert_or_assign(std::string(key), std::move(value));
    file.hasChanged = true;
}

int SettingsStore::GetInteger(std::string_view key, int otherwise) const {
    const JsonValue& value = Read(key);
    int number = otherwise;
    if (value.IsNumber()) ReadField(number, value);
    return number;
}

float SettingsStore::GetDecimal(std::string_view key, float otherwise) const {
    return float(Read(key).AsNumber(otherwise));
}

std::string SettingsStore::GetText(std::string_view key, std::string_view otherwise) const {
    const JsonValue& value = Read(key);
    return value.IsText() ? value.AsText() : std::string(otherwise);
}

void SettingsStore::SetInteger(std::string_view key, int value) {
    Write(key, value);
}
void SettingsStore::SetDecimal(std::string_view key, float value) {
    Write(key, WriteField(value));
}
void SettingsStore::SetText(std::string_view key, std::string_view value) {
    Write(key, value);
}

bool SettingsStore::Has(std::string_view key) const {
    return FileOf(key).values.contains(key);
}

void SettingsStore::Delete(std::string_view key) {
    File& file = FileOf(key);
    const auto entry = file.values.find(key);
    if (entry == file.values.end()) return;
    file.values.erase(entry);
    file.hasChanged = true;
}

void SettingsStore::DeleteAll() {
    for (File* file : {&plain, &secrets}) {
        file->hasChanged |= !file->values.empty();
        file->values.clear();
    }
}

}  // namespace harvale
