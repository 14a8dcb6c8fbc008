/*
 * Talks to the exchange about deposits, withdrawals and saved addresses, and has wallet addresses
 * validated. Most rows go through BareData, as the exchange sends its data without an envelope.
 * Withdrawing and removing an address need more than one Ask: the first must tell a refusal from
 * an unknown outcome, the second makes two requests. A new address is first requested with
 * AddBeneficiary and then activated with AddBeneficiaryOtp, using the id from the first answer.
 */
#include "server/records/Wallet.h"

#include "core/ports/Session.h"
#include "engine/text/Encoding.h"
#include "server/Deployment.h"
#include "server/requests/Rows.h"

namespace harvale {
namespace {

/// Loads the saved addresses.
ListReply<Beneficiary> AskForBeneficiaries() {
    // Shared by GetBeneficiaries and by RemoveBeneficiary, which reloads the list after a removal.
    return Ask<std::vector<Beneficiary>>(Get(HV_Api::beneficiariesUrl),
                                         BareData({.success = "Get beneficiaries success!"}));
}

/// True when the outside service confirms the address. Its failures neither end the session nor show the maintenance
/// screen.
Task<bool> AskOutsideNode(std::string url) {
    // Uses Send directly, so none of the call rules of Ask apply to this reply.
    const HttpReply reply = co_await Send({.url = std::move(url), .timeoutSeconds = 60});
    const std::optional<JsonValue> document = JsonValue::Parse(reply.body);
    // The order matters: the document is opened only if parsing gave one. The caller gets false
    // both for a rejected address and for a service that couldn't be reached.
    co_return reply.IsSuccess() && document && (*document)["result"].AsBool();
}

/// Reports a withdrawal as failed only when the exchange itself refuses. After any other failure its state is unknown:
/// a player who is told that nothing was sent would pay again.
Reply<Withdraws> SendWithdrawal(HttpRequest request) {
    auto reply = co_await Ask<Withdraws>(
        std::move(request), BareData({.needs = "id", .success = "Withdraw amount success!", .hasErrorCodes = true}));
    // Both conditions are needed. Status 422 with isAnswered set is a refusal by the exchange; the
    // same status without it proves nothing about the withdrawal.
    const bool isRefused = reply.isAnswered && reply.statusCode >= 400;
    // Three outcomes pass unchanged: a withdrawal that was read, a refusal with its own message,
    // and a lost session, which the caller must still be able to recognise.
    if (reply.result || isRefused || !reply.isLoggedIn) co_return reply;
    // This also covers an answer with a good status but no readable record: the money may be on
    // its way, so neither success nor refusal may be reported.
    reply.success = reply.isAnswered = false;
    reply.statusMessage = "Your withdrawal's state is unknown. Please check your withdrawals before you try again.";
    co_return reply;
}

}  // namespace

Reply<WalletAddress> HV_Requests::GetWalletDepositAddress(std::string currency) {
    auto reply = co_await Ask<WalletAddress>(Get(HV_Api::getWalletDepositAddress.With(currency)),
                                             BareData({.success = "Get wallet balance data success!"}));
    // Stored before the caller sees the reply, and only if an address was read, so a failed call
    // doesn't overwrite the one kept earlier.
    if (reply.result) sessionPort.keepWalletAddress(*reply.result);
    co_return reply;
}

ListReply<Withdraws> HV_Requests::GetWithdraws(int page, int limit) {
    // The same address serves the list with GET and a new withdrawal with POST.
    return Ask<std::vector<Withdraws>>(Get(HV_Api::withdrawUrl.Query({{"page", page}, {"limit", limit}})),
                                       BareData({.success = "Get withdraws success!"}));
}

ListReply<Deposits> HV_Requests::GetDeposits(int page, int limit) {
    return Ask<std::vector<Deposits>>(Get(HV_Api::depositUrl.Query({{"page", page}, {"limit", limit}})),
                                      BareData({.success = "Get deposits success!"}));
}

Reply<Withdraws> HV_Requests::WithdrawAmount(double amount, int beneficiary_id, const std::string& currency,
                                             int tokenId, const std::string& otp) {
    RequestFields form{{"amount", amount}, {"beneficiary_id", beneficiary_id}, {"currency", currency}, {"otp", otp}};
    // The value -1 stands for no token. Every other value is sent, 0 included.
    if (tokenId != -1) form.push_back({"token_id", tokenId});
    return SendWithdrawal(Post(HV_Api::withdrawUrl, form));
}

ListReply<Beneficiary> HV_Requests::GetBeneficiaries() {
    return AskForBeneficiaries();
}

Reply<Beneficiary> HV_Requests::AddBeneficiary(const std::string& currency, const std::string& address,
                                               const std::string& description, const std::string& name) {
    // The address is wrapped into a JSON text, which is then sent as the value of a single form
    // field.
    const std::string data = Encode(AddressData{address}).ToJson();
    return Ask<Beneficiary>(
        Post(HV_Api::beneficiariesUrl,
             {{"currency", currency}, {"data", data}, {"description", description}, {"name", name}}),
        BareData({.needs = "id", .success = "Request adding beneficiary is success!", .hasErrorCodes = true}));
}

Reply<Beneficiary> HV_Requests::AddBeneficiaryOtp(int beneficiary_id, const std::string& pin) {
    // The id appears twice, in the address and in the body.
    return Ask<Beneficiary>(
        Patch(HV_Api::activateBeneficiaryUrl.With(beneficiary_id), {{"id", beneficiary_id}, {"pin", pin}}),
        BareData({.needs = "id", .success = "Adding beneficiary is success!", .hasErrorCodes = true}));
}

ListReply<Beneficiary> HV_Requests::RemoveBeneficiary(int beneficiary_id) {
    using Removal = ResponseOf<std::vector<Beneficiary>>;
    HttpRequest request = Delete(HV_Api::beneficiaryUrl.With(beneficiary_id));
    // Must come before the request is moved into Send. The returned call is needed again to read a
    // failed reply.
    const SentCall call = Prepare(request, {.hasErrorCodes = true});
    const HttpReply reply = co_await Send(std::move(request));
    if (!reply.IsSuccess()) co_return Removal{ReadReply(call, reply, nullptr)};
    // Only 204 counts as removed. Another success status, such as 200, is reported as a failure,
    // and the list is not reloaded.
    if (reply.status != 204) {
        co_return Removal{Response::Failure("Something went wrong! Couldnt delete the beneficiary!")};
    }
    auto remaining = co_await AskForBeneficiaries();
    // Counts as a success even if the remaining addresses couldn't be loaded: this one is removed.
    remaining.success = remaining.isAnswered = true;
    // Replaces the message of the reload, which would otherwise tell the player about loading and
    // not about the removal.
    remaining.statusMessage = "Successfully deleted the beneficiary!";
    co_return remaining;
}

Task<bool> HV_Requests::ValidateTRCNetwork(const std::string& walletAddress) {
    // The wallet address is attached directly to the configured one, so that must end where the
    // value belongs. Encoding keeps special characters from being read as part of the URL.
    return AskOutsideNode(Deployment::Current().trc20ValidationApi + PercentEncode(walletAddress));
}

Task<bool> HV_Requests::ValidateERCNetwork(std::string walletAddress) {
    // This check goes through the game's own API and reads a bare bool from "result". If none
    // could be read, the address counts as not valid.
    const auto reply = co_await Ask<bool>(Get(HV_Api::erc20ValidationUrl.With(walletAddress)),
                                          {.payload = "result", .dataMeanSuccess = true, .endsSession = false});
    co_return reply.result.value_or(false);
}

}  // namespace harvale
