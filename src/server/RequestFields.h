#pragma once
/// Names and values that a request sends to the server, all as text.

#include <concepts>
#include <string>
#include <vector>

#include "engine/text/Numbers.h"

namespace harvale {

/// Whole numbers in plain digits, decimals with a point, truth values as "true" and "false".
struct RequestValue {
    std::string text;

    RequestValue(std::string text) : text(std::move(text)) {}
    RequestValue(const char* text) : text(text) {}
    RequestValue(std::same_as<bool> auto value) : text(value ? "true" : "false") {}
    RequestValue(std::same_as<int> auto value) : text(NumberText(value)) {}
    RequestValue(std::same_as<double> auto value) : text(NumberText(value)) {}
};

struct RequestField {
    std::string name;
    RequestValue value;
};
using RequestFields = std::vector<RequestField>;

}  // namespace harvale
