#include "localserver/base/SeedData.h"

#include <cassert>
#include <cstdio>
#include <cstdlib>
#include <map>
#include <string>

// All files of data/. Each goes into the program as it is.
// clang-format off
#define HARVALE_SEED_FILES(USE) \
    USE(assets) USE(rules) USE(launch) USE(market) USE(world) USE(games) USE(mining) USE(people) \
    USE(pages) USE(sunny_acre) USE(full_farm) USE(newcomer)
// clang-format on

#define HARVALE_EMBED(name)                                                                   \
    __asm__(".section .rodata.seed_" #name                                                    \
            ",\"a\",@progbits\n"                                                              \
            ".globl seed_" #name "_begin\n.globl seed_" #name                                 \
            "_end\n"                                                                          \
            "seed_" #name "_begin:\n.incbin \"localserver/data/" #name ".json\"\nseed_" #name \
            "_end:\n.byte 0\n.previous\n");                                                   \
    extern "C" const char seed_##name##_begin[];                                              \
    extern "C" const char seed_##name##_end[];
HARVALE_SEED_FILES(HARVALE_EMBED)

namespace localserver {
namespace {

using Documents = std::map<std::string, Json, std::less<>>;

Json Read(std::string_view name, std::string_view text) {
    std::optional<Json> document = Json::Parse(text);
    if (document) return std::move(*document);
    std::fprintf(stderr, "localserver/data/%.*s.json is no valid JSON\n", int(name.size()), name.data());
    std::abort();
}

Documents ReadAll() {
#define HARVALE_SEED(name) {#name, {seed_##name##_begin, size_t(seed_##name##_end - seed_##name##_begin)}},
    const std::pair<const char*, std::string_view> files[] = {HARVALE_SEED_FILES(HARVALE_SEED)};
    Documents documents;
    for (const auto& [name, text] : files) documents.emplace(name, Read(name, text));
    return documents;
}

}  // namespace

const Json* FindSeedData(std::string_view name) {
    static const Documents documents = ReadAll();
    const auto document = documents.find(name);
    return document == documents.end() ? nullptr : &document->second;
}

const Json& SeedData(std::string_view name) {
    const Json* document = FindSeedData(name);
    assert(document && "there is no such file in localserver/data");
    return *document;
}

}  // namespace localserver
