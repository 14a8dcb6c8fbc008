#pragma once
/// The way from the sign-in page into the game, with the code that comes by mail.

#include "host/TestHost.h"

namespace harvale {

inline void SignInAs(TestHost& host, const std::string& email, const std::string& password) {
    host.UntilVisible("SignInForm.loginButton");
    host.Type("SignInForm.loginEmail", email);
    host.Type("SignInForm.loginPassword", password);
    host.Tap("SignInForm.loginButton");
    host.UntilVisible("SignInForm.otpRequestPanel");
    host.Tap("SignInForm.otpRequestButton");
    host.UntilVisible("SignInForm.twoFactorPanel");
    host.Type("SignInForm.mailCode", host.server.LastCode(email));
    host.Tap("SignInForm.twoFactorEnterButton");
    host.UntilScene("GameScene");
}

}  // namespace harvale
