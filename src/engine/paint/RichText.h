#pragma once
/// Text with tags, taken apart: what is read, and in which runs its look changes.
///
///     <b> <u> <s> <i>              bold, underlined, struck through; <i> is taken out (the game has no slanted font)
///     <color=orange> <color=#1E9502> <size=40> <size=80%> <size=+4>
///     <indent=1em>                 moves to that distance from the left, for the following lines too
///     <link="id"> <link=id>
///
/// A tag lasts to its closing tag or the end. Anything else in angle brackets is text.

#include <string>
#include <string_view>
#include <vector>

#include "engine/paint/TextStyle.h"

namespace harvale {

struct TextRun {
    size_t end = 0;  ///< first byte of the visible text behind the run
    Font font = Font::Lato;
    float size = 30;
    Color color;
    float indent = 0;
    int link = -1;  ///< index in RichText::links; -1: no link
    bool isUnderlined = false, isStruck = false;

    bool LooksLike(const TextRun& other) const;
};

struct RichText {
    std::string text;  ///< without tags
    std::vector<TextRun> runs;
    std::vector<std::string> links;

    /// Replaces the content; keeps its memory.
    void Read(std::string_view markup, const TextStyle& style);
};

}  // namespace harvale
