#pragma once
/// Reads the values that a request carries.

#include <string>
#include <string_view>

#include "localserver/base/Json.h"
#include "localserver/web/HttpServer.h"

namespace localserver {

/// Decodes "%20" and the like; a "+" becomes a blank.
std::string DecodeUrl(std::string_view text);

/// The values of the query and of the body, which may be a form or a JSON object. A JSON list in the body stands under
/// "list". The body's values win.
Json RequestValues(const HttpRequest& request);

}  // namespace localserver
