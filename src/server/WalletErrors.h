#pragma once
/// The exchange's failure codes in words.

#include <string>

#include "engine/json/JsonValue.h"

namespace harvale {

/// The text for one code. An unknown code stays as it is.
std::string GetWalletErrorMsg(const std::string& serverErrorMsg);

/// The text for the first code of a failed reply, "" when it names none.
std::string WalletErrorIn(const JsonValue& body);

}  // namespace harvale
