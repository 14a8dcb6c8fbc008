#pragma once
/// Ways to carry any bytes inside addresses and texts.

#include <optional>
#include <string>
#include <string_view>

namespace harvale {

/// Encodes one value of a path, a query or a form: all but letters, digits and "-_.~" becomes "%20" and the like.
std::string PercentEncode(std::string_view text);
/// Reverses `PercentEncode`. A "%" that no two hexadecimal digits follow stays as it is.
std::string PercentDecode(std::string_view text);

/// Standard Base64 with "=" padding.
std::string Base64Encode(std::string_view bytes);
/// None when the text is no Base64. Line breaks are skipped, and the padding may be missing.
std::optional<std::string> Base64Decode(std::string_view text);

}  // namespace harvale
