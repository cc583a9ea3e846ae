#pragma once

#include "base/Data.h"
#include "game/core/Services.h"

#include <functional>
#include <string>

class Done;
struct LoginData;

/// The way from an account into the city: the login itself, what the server tells of the player, the turn of
/// every module, the first scene. Belongs to the session.
class Login {
public:
    /// Asked when the player may enter the city; it calls what it gets when the time has come.
    using EnterGate = std::function<void(std::function<void()> enterCity)>;

    /// Hands out the basic info: first the login steps take their shares, then the modules have their turn.
    /// The city follows when all of them are done.
    void handleGetBacisInfo(const Data& info, double serverTime, EnterGate gate = {});

    /// The whole basic info of the login, as it was then, with its `time`.
    const Data& getLowLevelBasicInfo() const { return lowLevelBasicInfo_; }

private:
    void loginModules(const LoginData& login, Done all);
    void complete(const EnterGate& gate);

    Data lowLevelBasicInfo_;
    Scope scope_;
};

inline constexpr Service<Login> gLogin;
