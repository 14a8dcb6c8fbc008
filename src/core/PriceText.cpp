#include "core/PriceText.h"

#include "engine/text/Numbers.h"
#include "engine/text/Text.h"

namespace harvale {

std::string PriceText(double amount, std::string_view currency, std::string_view pattern) {
    return FormatNumber(amount, pattern) + " " + ToUpper(currency);
}

}  // namespace harvale
