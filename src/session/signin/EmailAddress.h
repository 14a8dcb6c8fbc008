#pragma once
/// Whether a typed e-mail address may be sent to the server.

#include <string_view>

namespace harvale {

/// Accepts up to 254 characters. Before the "@": one or more words joined by dots, but no single digit or sign. Behind
/// it: an IPv4 address, or labels of two and more characters that begin with a letter; the last one has two to four
/// letters.
bool IsEmailAddress(std::string_view text);

}  // namespace harvale
