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
    /// Reads the folder's files, and creates the folder when it is missing. A file that cannot be understood is kept
    /// under another name, which a line in the log tells, and the store begins empty. Values of secret keys stand in a
    /// file that only its owner can read; one that still stands in the plain one moves there.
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

    /// A value of whatever kind it has; null when there is none, and writing null deletes.
    const JsonValue& Read(std::string_view key) const;
    void Write(std::string_view key, JsonValue value);

    bool Has(std::string_view key) const;
    void Delete(std::string_view key);
    void DeleteAll();

    /// Writes what has changed into the files as they stand by then: another game may use the same folder. False, with
    /// a line in the log, when that failed: the old files then stand as they were, and the next call tries again.
    bool Save();

private:
    using Values = std::map<std::string, JsonValue, std::less<>>;
    struct File {
        std::string path;
        bool isSecret;
        Values values;
        std::set<std::string, std::less<>> changed;  ///< keys that were set or deleted since it was written
        bool mayBeWritten = true;                    ///< false while an unreadable file stands in its place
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
