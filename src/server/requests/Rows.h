#pragma once
/// What every file of this folder needs to write its rows.

#include "server/HV_Api.h"
#include "server/HV_Requests.h"
#include "server/ServerCall.h"

namespace harvale {

template <class T>
using Reply = HV_Requests::Reply<T>;
template <class T>
using ListReply = HV_Requests::ListReply<T>;

}  // namespace harvale
