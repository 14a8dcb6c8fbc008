#pragma once
/// Opens the exchange's pages for the identity check (KYC). The profile is reloaded when the player comes back.

namespace harvale {

/// Begins the identity check, or continues it.
void OpenIdentityCheck();
/// Opens the page with the state of the identity check.
void OpenIdentityStatus();
/// Writes a mail to the support, for players who have failed the identity check.
void SendKYCEmailToSupport();

}  // namespace harvale
