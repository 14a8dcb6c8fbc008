#pragma once
/// Where an identity is verified: on pages of the exchange. The profile is loaded again when the player is back.

namespace harvale {

/// Begins or goes on with the check.
void OpenIdentityCheck();
/// Tells how far it is.
void OpenIdentityStatus();
/// A mail to the support, for a player who has been declined.
void SendKYCEmailToSupport();

}  // namespace harvale
