#pragma once

#include "core/Services.h"

#include <utility>

/// Where the game goes on from. It goes there between two frames, when nobody's code is running.
class MyApp {
public:
    enum class Way { On, ToGame, ToLogin, ToBoot };

    /// The boot scene is through: services, texts and tables are made of the updated files.
    void start() { way_ = Way::ToGame; }
    /// With a new session. Settings, music and the connection to the phone stay.
    void returnToLogin() { way_ = Way::ToLogin; }
    /// Everything anew: after a fatal code of the server, or with another language or server.
    void restart() { way_ = Way::ToBoot; }

    Way takeWay() { return std::exchange(way_, Way::On); }

private:
    Way way_ = Way::On;
};

inline constexpr Service<MyApp> gApp;
