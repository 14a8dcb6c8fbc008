#pragma once
/// Small operations on texts, all in UTF-8. Letters have the same case rules on every machine.

#include <string>
#include <string_view>
#include <vector>

namespace harvale {

std::string ToLower(std::string_view text);
std::string ToUpper(std::string_view text);
bool EqualsIgnoreCase(std::string_view a, std::string_view b);
bool ContainsIgnoreCase(std::string_view text, std::string_view part);
/// The order of names in a list: below 0, 0 or above 0 as `a` comes before, with or after `b`.
int CompareIgnoreCase(std::string_view a, std::string_view b);

/// Removes blanks, tabs and line breaks at both ends.
std::string_view Trim(std::string_view text);
/// The pieces between the separators, empty ones included: "1,,2" has three.
std::vector<std::string_view> Split(std::string_view text, char separator);
std::string ReplaceAll(std::string_view text, std::string_view piece, std::string_view by);

// --- Characters: what a player sees as one letter takes one to four bytes --------------------------------------------

size_t CountCharacters(std::string_view text);
/// The text's first `count` characters; the whole text when it has fewer.
std::string_view FirstCharacters(std::string_view text, size_t count);
/// The position in bytes behind the character that begins at `position`, at most the text's end.
size_t NextCharacter(std::string_view text, size_t position);
/// Takes the first character off a text that is not empty. Broken bytes read as U+FFFD, one at a time.
char32_t TakeCharacter(std::string_view& rest);
void AppendCharacter(std::string& text, char32_t character);

}  // namespace harvale
