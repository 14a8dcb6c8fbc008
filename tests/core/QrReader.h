#pragma once
/// Reads the text of a QR code, of up to 106 letters. Each module (square) of the code is one pixel of the bitmap.

#include <string>
#include <vector>

#include "engine/draw/Bitmap.h"

namespace harvale {

class QrReader {
public:
    explicit QrReader(Bitmap drawn) : code(std::move(drawn)), size(code.width - 2 * border) {
        mask = (!IsDark(8, 2) << 2) + (IsDark(8, 3) << 1) + !IsDark(8, 4);
    }

    std::string Text() const {
        const std::vector<bool> bits = Bits();
        const auto number = [&](size_t from, size_t count) {
            int value = 0;
            for (size_t i = from; i < from + count; ++i) value = 2 * value + bits[i];
            return value;
        };
        if (number(0, 4) != 4) return "(no letters)";
        std::string text(size_t(number(4, 8)), ' ');
        for (size_t i = 0; i < text.size(); ++i) text[i] = char(number(12 + 8 * i, 8));
        return text;
    }

private:
    static constexpr int border = 4;

    bool IsDark(int row, int column) const { return code.ColorAt(column + border, size + border - 1 - row).r < 0.5F; }
    /// True for modules without text: the patterns by which cameras find the code, and its format.
    bool IsMark(int row, int column) const {
        const bool isCorner = row < 9 ? column < 9 || column >= size - 8 : row >= size - 8 && column < 9;
        const bool isSmallMark = size > 21 && std::abs(row - size + 7) <= 2 && std::abs(column - size + 7) <= 2;
        return isCorner || isSmallMark || row == 6 || column == 6;
    }
    /// True where the code's mask swaps light and dark.
    bool IsExchanged(int i, int j) const {
        const int two = i * j % 2, three = i * j % 3;
        const int patterns[] = {(i + j) % 2,
                                i % 2,
                                j % 3,
                                (i + j) % 3,
                                (i / 2 + j / 3) % 2,
                                two + three,
                                (two + three) % 2,
                                ((i + j) % 2 + three) % 2};
        return patterns[mask] == 0;
    }
    /// Reads the bits in pairs of columns from the right, by turns upwards and downwards.
    std::vector<bool> Bits() const {
        std::vector<bool> bits;
        bool isUpwards = true;
        for (int right = size - 1; right > 0; right -= 2, isUpwards = !isUpwards) {
            if (right == 6) --right;
            for (int step = 0; step < 2 * size; ++step) {
                const int row = isUpwards ? size - 1 - step / 2 : step / 2, column = right - step % 2;
                if (!IsMark(row, column)) bits.push_back(IsDark(row, column) != IsExchanged(row, column));
            }
        }
        return bits;
    }

    Bitmap code;
    int size, mask;
};

}  // namespace harvale
