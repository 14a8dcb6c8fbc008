#include "economy/wallet/WalletTransactionItem.h"

#include "engine/text/DeviceZone.h"
#include "engine/text/Text.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(WalletTransactionItem, Component, sign, assetTxt, dateTxt, timeTxt, typeTxt, stateTxt, feeTxt,
                         amountTxt)

void WalletTransactionItem::InitItem(const TransactionData& transaction) {
    shown = transaction;
    const bool isDated = !shown.created_at.IsEarliest();
    const DateTime created = InDeviceZone(shown.created_at);
    sign->SetIcon(shown.type == TransactionData::DEPOSIT ? "down" : "up");
    assetTxt->SetText(shown.currency);
    dateTxt->SetText(isDated ? created.Text("dd/MM/yyyy") : "");
    timeTxt->SetText(isDated ? created.Text("HH:mm:ss") : "");
    typeTxt->SetText(shown.type);
    stateTxt->SetText(ToUpper(FirstCharacters(shown.state, 1)) +
                      shown.state.substr(FirstCharacters(shown.state, 1).size()));
    feeTxt->SetText(shown.fee);
    amountTxt->SetText(shown.amount);
}

}  // namespace harvale
