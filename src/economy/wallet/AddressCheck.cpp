/*
 * Picks the server's address check by the network's name.
 */
#include "economy/wallet/AddressCheck.h"

#include "engine/text/Text.h"
#include "server/HV_Requests.h"
#include "server/ServerCall.h"

namespace harvale {

Task<bool> IsAddressValid(const std::string& address, const std::string& network) {
    // Upper case makes the comparison ignore case, so "trc20" and "TRC20" get the same check.
    const std::string name = ToUpper(network);
    if (name == "TRC20") return HV_Requests::instance()->ValidateTRCNetwork(address);
    if (name == "ERC1155" || name == "ERC20") return HV_Requests::instance()->ValidateERCNetwork(address);
    return Answer(false);
}

}  // namespace harvale
