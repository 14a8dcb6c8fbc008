#include "engine/net/HttpMessage.h"

#include "engine/text/Encoding.h"
#include "engine/text/Text.h"

namespace harvale {

void HttpRequest::SetForm(const TextPairs& fields) {
    contentType = "application/x-www-form-urlencoded";
    body.clear();
    for (const auto& [name, value] : fields) {
        if (!body.empty()) body += '&';
        body += PercentEncode(name) + '=' + PercentEncode(value);
    }
}

const std::string& HttpReply::Header(const std::string& name) const {
    static const std::string absent;
    for (const auto& [key, value] : headers)
        if (EqualsIgnoreCase(key, name)) return value;
    return absent;
}

}  // namespace harvale
