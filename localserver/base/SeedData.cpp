#include "localserver/base/SeedData.h"

#include <cassert>
#include <cstdio>
#include <cstdlib>
#include <map>
#include <string>

// Puts a file of data/ into the program as it is. The `__has_include` beside each use is what tells the build to
// compile this source again after the file changed.
#define HARVALE_EMBED(name)                                                                   \
    __asm__(".section .rodata.seed_" #name                                                    \
            ",\"a\",@progbits\n"                                                              \
            ".globl seed_" #name "_begin\n.globl seed_" #name                                 \
            "_end\n"                                                                          \
            "seed_" #name "_begin:\n.incbin \"localserver/data/" #name ".json\"\nseed_" #name \
            "_end:\n.byte 0\n.previous\n");                                                   \
    extern "C" const char seed_##name##_begin[];                                              \
    extern "C" const char seed_##name##_end[]
#define HARVALE_SEED(name) \
    { #name, std::string_view(seed_##name##_begin, size_t(seed_##name##_end - seed_##name##_begin)) }

#if !__has_include(                                                                                 \
    "localserver/data/assets.json") ||                                                              \
    !__has_include(                                                                                 \
        "localserver/data/rules.json") ||                                                           \
        !__has_include(                                                                             \
            "localserver/data/launch.json") ||                                                      \
            !__has_include(                                                                         \
                "localserver/data/market.json") ||                                                  \
                !__has_include(                                                                     \
                    "localserver/data/world.json") ||                                               \
                    !__has_include(                                                                 \
                        "localserver/data/games.json") ||                                           \
                        !__has_include(                                                             \
                            "localserver/data/mining.json") ||                                      \
                            !__has_include(                                                         \
                                "localserver/data/people.json") ||                                  \
                                !__has_include("localserver/data/sunny_acre.json") ||               \
                                               !__has_include("localserver/data/full_farm.json") || \
                                                              !__has_include("localserver/data/newcomer.json")
#error "A file of localserver/data is missing"
#endif

HARVALE_EMBED(assets);
HARVALE_EMBED(rules);
HARVALE_EMBED(launch);
HARVALE_EMBED(market);
HARVALE_EMBED(world);
HARVALE_EMBED(games);
HARVALE_EMBED(mining);
HARVALE_EMBED(people);
HARVALE_EMBED(sunny_acre);
HARVALE_EMBED(full_farm);
HARVALE_EMBED(newcomer);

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
    const std::pair<const char*, std::string_view> files[] = {
        HARVALE_SEED(assets),     HARVALE_SEED(rules),     HARVALE_SEED(launch),  HARVALE_SEED(market),
        HARVALE_SEED(world),      HARVALE_SEED(games),     HARVALE_SEED(mining),  HARVALE_SEED(people),
        HARVALE_SEED(sunny_acre), HARVALE_SEED(full_farm), HARVALE_SEED(newcomer)};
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
