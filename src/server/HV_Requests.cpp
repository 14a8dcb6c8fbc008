/*
 * Builds the web site's bearer text from the session's token on each call.
 */
#include "server/HV_Requests.h"

#include "server/Session.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(HV_Requests, Component)

std::string HV_Requests::GetToken() const {
    return "Bearer " + SessionToken();
}

}  // namespace harvale
