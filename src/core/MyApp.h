#pragma once

#include "core/Services.h"

#include <utility>

/// Takes requests to start, log out or restart. `Game` carries them out between two frames.
class MyApp {
public:
    enum class Way { On, ToGame, ToLogin, ToBoot };

    /// Ends the boot scene: services, texts and tables are then made from the updated files.
    void start() { way_ = Way::ToGame; }
    /// Returns to the login screen with a new session. Settings, music and the phone bridge stay.
    void returnToLogin() { way_ = Way::ToLogin; }
    /// Makes all services anew: after a fatal code of the server, or for another language or server.
    void restart() { way_ = Way::ToBoot; }

    Way takeWay() { return std::exchange(way_, Way::On); }

private:
    Way way_ = Way::On;
};

inline constexpr Service<MyApp> gApp;
