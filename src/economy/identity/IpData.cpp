#include "economy/identity/IpData.h"

#include <arpa/inet.h>

#include "engine/base/ScopedFlag.h"
#include "engine/text/Text.h"
#include "server/Deployment.h"
#include "server/ServerCall.h"

namespace harvale {
namespace {

constexpr double timeOut = 20;

/// Checks the service's reply, as it becomes part of the next request's URL.
bool IsIpAddress(const std::string& text) {
    in6_addr address;
    return inet_pton(AF_INET, text.c_str(), &address) == 1 || inet_pton(AF_INET6, text.c_str(), &address) == 1;
}

}  // namespace

HARVALE_DEFINE_COMPONENT(IpData, Component, ip, ipCountry)

std::string IpData::GetCountry() {
    if (ipCountry.empty() && !isLookingUp) Run(GetCountryByIp());
    return ipCountry;
}

Task<std::string> IpData::GetIp() {
    const std::string& service = Deployment::Current().ipService;
    if (service.empty()) co_return ip;
    const HttpReply reply = co_await Send({.url = service, .timeoutSeconds = timeOut});
    const std::string answer(Trim(reply.body));
    if (reply.IsSuccess() && IsIpAddress(answer)) ip = answer;
    co_return ip;
}

Task<std::string> IpData::GetCountryByIp() {
    const ScopedFlag lookingUp(isLookingUp);
    if (ip.empty()) co_await GetIp();
    const std::string& service = Deployment::Current().countryService;
    if (ip.empty() || service.empty()) co_return ipCountry;
    const HttpReply reply = co_await Send({.url = service + ip + "/json/", .timeoutSeconds = timeOut});
    const std::optional<JsonValue> document = JsonValue::Parse(reply.body);
    if (reply.IsSuccess() && document) {
        ipCountry = DecodeMapping<IpApiData>(*document).value_or(IpApiData()).country_name;
    }
    co_return ipCountry;
}

}  // namespace harvale
