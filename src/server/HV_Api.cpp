#include "server/HV_Api.h"

#include "engine/base/ProcessValue.h"
#include "engine/text/Encoding.h"
#include "engine/text/Text.h"
#include "server/Deployment.h"

namespace harvale {
namespace {

ProcessValue<bool> isOnTestServers;

std::string Join(const std::string& origin, std::string_view path) {
    return origin + (origin.ends_with('/') ? "" : "/") + std::string(path);
}

}  // namespace

ServerUrl::operator std::string() const {
    return Join(HV_Api::domain(), path);
}

std::string ServerUrl::With(const RequestValue& value) const {
    return ReplaceAll(std::string(*this), "{0}", PercentEncode(value.text));
}

std::string ServerUrl::Query(const RequestFields& fields) const {
    std::string url = *this;
    char separator = '?';
    for (const RequestField& field : fields) {
        url += separator + field.name + "=" + PercentEncode(field.value.text);
        separator = '&';
    }
    return url;
}

std::string ServerUrl::OnLive() const {
    return Join(HV_Api::prod_Domain(), path);
}

const std::string& HV_Api::domain() {
    const Deployment& deployment = Deployment::Current();
    return isOnTestServers ? deployment.test_Domain : deployment.prod_Domain;
}

const std::string& HV_Api::socket_domain() {
    const Deployment& deployment = Deployment::Current();
    return isOnTestServers ? deployment.socket_test_Domain : deployment.socket_prod_Domain;
}

/// The test API serves the web pages too.
const std::string& HV_Api::web_Domain() {
    const Deployment& deployment = Deployment::Current();
    return isOnTestServers ? deployment.test_Domain : deployment.web_prod_Domain;
}

const std::string& HV_Api::prod_Domain() {
    return Deployment::Current().prod_Domain;
}

bool HV_Api::IsTestAPI() {
    return isOnTestServers;
}

void HV_Api::ChangeDomain(int pdt) {
    isOnTestServers = pdt != 1;
}

std::string HV_Api::streamUrl(std::string_view stream, const std::string& token) {
    return Join(socket_domain(), "api/v2/ranger/private?stream=") + PercentEncode(stream) +
           "&authToken=" + PercentEncode(token);
}

std::string HV_Api::termsUrl() {
    return Join(web_Domain(), "terms?showHeader=0&showFooter=0");
}

std::string HV_Api::privacyPolicyUrl() {
    return Join(web_Domain(), "privacy?showHeader=0&showFooter=0");
}

}  // namespace harvale
