#include "engine/storage/SettingsStore.h"

#include <filesystem>

#include "engine/base/Log.h"
#include "engine/json/FieldTypes.h"
#include "engine/storage/Files.h"

namespace harvale {

SettingsStore::SettingsStore(const std::string& folder, const std::vector<std::string>& secretKeys)
    : plain{folder + "/settings.json", false}, secrets{folder + "/secrets.json", true} {
    std::error_code error;
    std::filesystem::create_directories(folder, error);
    if (error) Log::Error("Could not create the settings folder {}: {}", folder, error.message());
    Load(plain);
    Load(secrets);
    for (const auto& [key, value] : secrets.values) this->secretKeys.insert(key);
    for (const std::string& key : secretKeys) MarkSecret(key);
}

SettingsStore::~SettingsStore() {
    Save();
}

std::optional<SettingsStore::Values> SettingsStore::ReadValues(const std::string& path) {
    const std::optional<std::string> text = ReadFile(path);
    const std::optional<JsonValue> document = text ? JsonValue::Parse(*text) : std::nullopt;
    if (!document || !document->IsObject()) return std::nullopt;
    return Values(document->Members().begin(), document->Members().end());
}

void SettingsStore::Load(File& file) {
    std::error_code unreachable;
    if (!std::filesystem::exists(file.path, unreachable)) return;
    if (std::optional<Values> stored = ReadValues(file.path)) {
        file.values = std::move(*stored);
        return;
    }
    const std::optional<std::string> aside = RenameDamagedFile(file.path);
    file.mayBeWritten = aside.has_value();
    if (aside)
        Log::Error("The settings in {} cannot be read. They are kept as {}, and new ones begin.", file.path, *aside);
    else
        Log::Error("The settings in {} cannot be read or renamed. New ones will not be saved.", file.path);
}

/// The values of the file as it is now, with this game's changes: another game may have written it since it was read.
/// All of this game's values when the file is gone or damaged.
SettingsStore::Values SettingsStore::Merged(const File& file) {
    std::error_code unreachable;
    const bool isThere = std::filesystem::exists(file.path, unreachable);
    std::optional<Values> merged = isThere ? ReadValues(file.path) : std::nullopt;
    if (!merged) return file.values;
    for (const std::string& key : file.changed) {
        const auto own = file.values.find(key);
        if (own == file.values.end())
            merged->erase(key);
        else
            merged->insert_or_assign(key, own->second);
    }
    return *merged;
}

bool SettingsStore::Save(File& file) {
    if (file.changed.empty()) return true;
    if (!file.mayBeWritten) return false;
    const Values values = Merged(file);
    const std::string text = JsonValue(JsonValue::Object(values.begin(), values.end())).ToJson(2) + "\n";
    if (!WriteFile(file.path, text, file.isSecret ? Readers::OwnerOnly : Readers::Everyone)) return false;
    file.changed.clear();
    return true;
}

/// Saves secrets first: a secret that moves there from the plain file must never be missing from both.
bool SettingsStore::Save() {
    return Save(secrets) && Save(plain);
}

void SettingsStore::MarkSecret(const std::string& key) {
    secretKeys.insert(key);
    const auto exposed = plain.values.find(key);
    if (exposed == plain.values.end()) return;
    // `insert` keeps a value that is in the secret file already: after a crash the key may be in both files, and the
    // secret one is newer.
    secrets.values.insert(plain.values.extract(exposed));
    secrets.changed.emplace(key);
    plain.changed.emplace(key);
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
    file.changed.emplace(key);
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
    file.changed.emplace(key);
    file.values.erase(entry);
}

void SettingsStore::DeleteAll() {
    for (File* file : {&plain, &secrets}) {
        for (const auto& [key, value] : file->values) file->changed.insert(key);
        file->values.clear();
    }
}

}  // namespace harvale
