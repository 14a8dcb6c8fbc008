#include "analytics/IncomingLink.h"

#include "engine/json/JsonValue.h"
#include "engine/text/Encoding.h"
#include "engine/text/Numbers.h"
#include "engine/text/Text.h"

namespace harvale {
namespace {

/// Makes a link from the first of the three values that is set. None when that value is invalid.
std::optional<IncomingLink> Check(const std::string& job, const std::string& tournament, const std::string& fishing) {
    using Kind = IncomingLink::Kind;
    if (!Trim(job).empty()) {
        const IncomingLink link{Kind::Job, job};
        const bool hasId = ParseInteger64(link.FirstPart()).value_or(0) > 0;
        return hasId ? std::optional(link) : std::nullopt;
    }
    if (!Trim(tournament).empty()) return IncomingLink{Kind::Tournament, tournament};
    if (ParseInteger(fishing) == 1) return IncomingLink{Kind::Fishing, "1"};
    return std::nullopt;
}

/// Value of the first parameter `name` in the address's query; "" when there is none.
std::string QueryValue(std::string_view address, const std::string& name) {
    address = address.substr(0, address.find('#'));
    const size_t query = address.find('?');
    if (query == std::string::npos) return "";
    for (const std::string_view pair : Split(address.substr(query + 1), '&')) {
        if (pair.starts_with(name + "=")) return std::string(pair.substr(name.size() + 1));
    }
    return "";
}

}  // namespace

std::optional<IncomingLink> IncomingLink::FromAddress(const std::string& address) {
    // Decodes the whole address first: link shorteners may have encoded it.
    const std::string plain = PercentDecode(address);
    return Check(QueryValue(plain, "JobId"), QueryValue(plain, "tournamentId"), QueryValue(plain, "fishing"));
}

std::optional<IncomingLink> IncomingLink::FromMessage(const std::string& json) {
    const JsonValue message = JsonValue::Parse(json).value_or(JsonValue());
    return Check(message["jobId"].Text(), message["tournamentId"].Text(), message["fishing"].Text());
}

std::string IncomingLink::FirstPart() const {
    return value.substr(0, value.find('_'));
}

std::string IncomingLink::SecondPart() const {
    const size_t line = value.find('_');
    return line == std::string::npos ? "" : value.substr(line + 1);
}

}  // namespace harvale
