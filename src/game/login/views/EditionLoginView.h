#pragma once

#include "game/login/views/LoginScreen.h"
#include "game/platform/Platform.h"

#include <vector>

/// The login screens of the shops that have one of their own: a large button, and perhaps other services
/// beside it.
class EditionLoginView : public LoginScreen {
public:
    struct Service {
        LoginType type;
        const char* icon;
        const char* text;
        bool mask = true;  ///< nothing else can be touched while the service asks the player
    };
    struct Edition {
        LoginType main = LOGIN_WITH_NONE;
        std::vector<Service> services;  ///< on the left, and on the right
        bool hasLegalLines = false;
        bool asksForConsent = false;
    };

    explicit EditionLoginView(const Edition& edition)
        : LoginScreen("editionLoginView.layout"), edition_(edition) {}

protected:
    void build() override;
    void onLoginFailed() override;
    void onVersionTapped(int taps) override;

private:
    void addService(const Service& service, float x);
    void addLegalLines();
    void followNotice();

    const Edition& edition_;
};
