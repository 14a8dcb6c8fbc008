#include "engine/platform/Device.h"

#include <fmt/format.h>

#include <random>

#include "engine/storage/Files.h"
#include "engine/text/Text.h"

namespace harvale {
namespace {

bool IsId(std::string_view text) {
    return text.size() == 32 && text.find_first_not_of("0123456789abcdef") == std::string_view::npos;
}

std::string NewId() {
    std::random_device chance;
    return fmt::format("{:08x}{:08x}{:08x}{:08x}", chance(), chance(), chance(), chance());
}

std::string StoredId(const std::string& file) {
    const std::string stored = ReadFile(file).value_or("");
    if (IsId(stored)) return stored;
    const std::string id = NewId();
    WriteFile(file, id, Readers::OwnerOnly);
    return id;
}

std::string Model() {
    const std::string model = ReadFile("/sys/class/dmi/id/product_name").value_or("");
    return Trim(model).empty() ? "PC" : std::string(Trim(model));
}

std::string System() {
    constexpr std::string_view key = "PRETTY_NAME=";
    const std::string facts = ReadFile("/etc/os-release").value_or("");
    for (const std::string_view line : Split(facts, '\n'))
        if (line.starts_with(key)) return ReplaceAll(line.substr(key.size()), "\"", "");
    return "Linux";
}

}  // namespace

Device Device::Read(const std::string& dataFolder) {
    return {StoredId(dataFolder + "/device-id"), Model(), System()};
}

}  // namespace harvale
