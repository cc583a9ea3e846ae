#pragma once

#include "game/login/views/LoginScreen.h"

#include <string>
#include <vector>

/// The login screen of all editions that have none of their own. Players see the game's name and the
/// sign-in buttons; developers find the buttons behind the lens. On a phone, a player who has signed in
/// before gets in without them.
class LoginView : public LoginScreen {
public:
    LoginView() : LoginScreen("loginView.layout") {}

protected:
    void build() override;
    void onVersionTapped(int taps) override;
    void onLoginFailed() override;

private:
    struct Choice;
    static const Choice choices[];

    void addDeveloperTools();
    void addBugReportBar();
    void signInAtStart();
    void showButtons(const std::vector<std::string>& names);
    void refreshHint();
    void loginWithoutAccount();
    void enterAsGuest() const;
    void loginFromQQ();
    void enterFromQQ(const std::string& code);
    void pointAtServer() const;
};
