#pragma once
/// Every endpoint of the server is a row in a file of this folder:
///
///     Reply<LandCrop> HV_Requests::HarvestLandCrop(int cropId) {
///         return Ask<LandCrop>(Post(HV_Api::harvestLandCropUrl, {{"cropId", cropId}}),
///                              {.payload = "data.landCrop", .success = "Harvest land crop success!"});
///     }
///
/// To add one, write its path into HV_Api.h, its operation into HV_Requests.h, and its row into the file of its family
/// here. `CallRules` in ServerCall.h lists what a row can set, with the defaults. Its test is a row as well, in
/// tests/server/.

#include "server/HV_Api.h"
#include "server/HV_Requests.h"
#include "server/ServerCall.h"

namespace harvale {

template <class T>
using Reply = HV_Requests::Reply<T>;
template <class T>
using ListReply = HV_Requests::ListReply<T>;

/// For the exchange, which sends its data without an envelope.
inline CallRules BareData(CallRules rules) {
    rules.payload = "";
    rules.dataMeanSuccess = true;
    return rules;
}

/// For requests that name the player by his e-mail in place of a session: sign-in, sign-up and account removal.
inline CallRules WithoutSession(CallRules rules) {
    rules.auth = Auth::Device;
    rules.endsSession = false;
    return rules;
}

}  // namespace harvale
