#pragma once
/// What the game remembers on this device: whole numbers, decimals and texts, each under a key.
///
///     SettingsStore settings(folder, {"token"});
///     if (!settings.Has("PlayerId")) settings.SetInteger("PlayerId", 7);
///     settings.Save();

#include <map>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/json/JsonValue.h"

namespace harvale {

class SettingsStore {
public:
    /// Reads the folder's files, and creates the folder when it is missing. A damaged file is renamed, with a line in
    /// the log, and the store begins without its values. Secret keys have a file that only its owner can read; values
    /// that are still in the plain file move there.
    SettingsStore(const std::string& folder, const std::vector<std::string>& secretKeys);
    /// Saves what has changed.
    ~SettingsStore();
    SettingsStore(const SettingsStore&) = delete;

    /// The value, or `otherwise` when the key was never set or holds a value of another kind.
    int GetInteger(std::string_view key, int otherwise = 0) const;
    float GetDecimal(std::string_view key, float otherwise = 0) const;
    std::string GetText(std::string_view key, std::string_view otherwise = "") const;

    /// Readers see the new value at once; the disk has it after `Save`.
    void SetInteger(std::string_view key, int value);
    void SetDecimal(std::string_view key, float value);
    void SetText(std::string_view key, std::string_view value);

    /// A value of any kind; null when the key isn't set. Writing null deletes the key.
    const JsonValue& Read(std::string_view key) const;
    void Write(std::string_view key, JsonValue value);

    bool Has(std::string_view key) const;
    void Delete(std::string_view key);
    void DeleteAll();

    /// Writes the changed values into the files, and keeps the others as they are on the disk: another game may use the
    /// same folder. False when a file couldn't be written: its changes then wait for the next call.
    bool Save();

private:
    using Values = std::map<std::string, JsonValue, std::less<>>;
    struct File {
        std::string path;
        bool isSecret;
        Values values;
        std::set<std::string, std::less<>> changed;  ///< keys that were set or deleted since the file was written
        bool mayBeWritten = true;                    ///< false when a damaged file couldn't be renamed
    };

    void MarkSecret(const std::string& key);
    static std::optional<Values> ReadValues(const std::string& path);
    static Values Merged(const File& file);
    static void Load(File& file);
    static bool Save(File& file);
    const File& FileOf(std::string_view key) const { return secretKeys.contains(key) ? secrets : plain; }
    File& FileOf(std::string_view key) { return secretKeys.contains(key) ? secrets : plain; }

    File plain, secrets;
    std::set<std::string, std::less<>> secretKeys;
};

}  // namespace harvale
