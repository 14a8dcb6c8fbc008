#include "localserver/web/Values.h"

#include <charconv>
#include <map>

namespace localserver {
namespace {

/// A map stays fast when a hostile body holds many names.
using Values = std::map<std::string, Json>;

void ReadForm(std::string_view form, Values& values) {
    while (!form.empty()) {
        const size_t end = std::min(form.find('&'), form.size());
        const std::string_view pair = form.substr(0, end);
        const size_t equals = std::min(pair.find('='), pair.size());
        const std::string_view value = pair.substr(std::min(equals + 1, pair.size()));
        if (!pair.empty()) values.insert_or_assign(DecodeUrl(pair.substr(0, equals)), DecodeUrl(value));
        form.remove_prefix(std::min(end + 1, form.size()));
    }
}

}  // namespace

std::string DecodeUrl(std::string_view text) {
    std::string decoded;
    for (size_t i = 0; i < text.size(); ++i) {
        unsigned byte = 0;
        const std::string_view digits = text.substr(i + 1, 2);
        const bool isEscape = text[i] == '%' && digits.size() == 2 &&
                              std::from_chars(digits.data(), digits.data() + 2, byte, 16).ptr == digits.data() + 2;
        if (isEscape) {
            decoded += char(byte);
            i += 2;
        } else {
            decoded += text[i] == '+' ? ' ' : text[i];
        }
    }
    return decoded;
}

Json RequestValues(const HttpRequest& request) {
    Values values;
    ReadForm(request.query, values);
    const bool looksLikeJson = request.body.starts_with('{') || request.body.starts_with('[');
    const std::optional<Json> document = looksLikeJson ? Json::Parse(request.body) : std::nullopt;
    if (!document) {
        ReadForm(request.body, values);
    } else if (document->IsList()) {
        values.insert_or_assign("list", *document);
    } else {
        for (const auto& [name, value] : document->Members()) values.insert_or_assign(name, value);
    }
    return Json::Object(values.begin(), values.end());
}

}  // namespace localserver
