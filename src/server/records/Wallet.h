#pragma once
/// Deposits, withdrawals and saved addresses. Amounts are decimal texts.

#include <string>
#include <vector>

#include "engine/json/Fields.h"

namespace harvale {

/// The address to which the player deposits a currency.
struct WalletAddress {
    std::string currency, address;

    HARVALE_RECORD(WalletAddress, currency, address)
};

struct Withdraws {
    int id = 0;
    std::string amount, fee, blockchain_txid, created_at, updated_at, state, currency;
    std::string rid;  ///< the address that receives the money
    std::string note;

    HARVALE_RECORD(Withdraws, id, amount, fee, blockchain_txid, created_at, updated_at, state, currency, rid, note)
};

struct Deposits {
    int id = 0;
    std::string amount, fee, txid, created_at, state, currency;

    HARVALE_RECORD(Deposits, id, amount, fee, txid, created_at, state, currency)
};

struct AddressData {
    std::string address;

    HARVALE_RECORD(AddressData, address)
};

/// A saved address for withdrawals.
struct Beneficiary {
    int id = 0;
    std::string name, description, currency;
    std::string state;  ///< "pending" until the code from the mail is entered
    AddressData data;

    HARVALE_RECORD(Beneficiary, id, name, description, currency, state, data)
};

}  // namespace harvale
