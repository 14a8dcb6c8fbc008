#pragma once
/// The way from the sign-in page into the game, with the code that comes by mail.

#include "host/TestHost.h"

namespace harvale {

inline void SignInAs(TestHost& host, const std::string& email, const std::string& password) {
    const std::string field = "HV_Authenticator.inputFields";
    host.UntilVisible("HV_Authenticator.loginButton");
    host.Type(field + "[0]", email);
    host.Type(field + "[1]", password);
    host.Tap("HV_Authenticator.loginButton");
    host.UntilVisible("HV_Authenticator.otpRequestPanel");
    host.Tap("HV_Authenticator.otpRequestButton");
    host.UntilVisible("HV_Authenticator.twoFactorPanel");
    host.Type(field + "[12]", host.server.LastCode(email));
    host.Tap("HV_Authenticator.twoFactorEnterButton");
    host.UntilScene("GameScene");
}

}  // namespace harvale
