#pragma once
/// What a link into the game asks for. It comes as an address, or as a message from the system around the game; both
/// pass the same check.

#include <optional>
#include <string>

namespace harvale {

struct IncomingLink {
    enum class Kind {
        Job,         ///< `value` is its id and "private" or "public": "812_public"
        Tournament,  ///< the tournament's code and perhaps the inviting player: "TX41_77"
        Fishing,     ///< the lake itself
    };
    Kind kind;
    std::string value;

    /// None when the text names no job, tournament or lake.
    static std::optional<IncomingLink> FromAddress(const std::string& address);
    static std::optional<IncomingLink> FromMessage(const std::string& json);

    /// The parts of `value` before and after its first "_". Without a "_" the first part is all of it.
    std::string FirstPart() const;
    std::string SecondPart() const;
};

}  // namespace harvale
