#pragma once
/// Whether a typed e-mail address may be sent to the server.

#include <string_view>

namespace harvale {

/// Words joined by dots or a single letter before the "@"; behind it an IPv4 address, or labels of two and more
/// characters with a last one of two to four letters. Longer than 254 characters is never right.
bool IsEmailAddress(std::string_view text);

}  // namespace harvale
