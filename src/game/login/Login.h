#pragma once

#include "base/Data.h"
#include "base/Signal.h"
#include "core/Services.h"
#include "game/login/LoginRequests.h"

#include <functional>
#include <string>

class Done;
struct LoginData;

/// The way from an account into the city: the login itself, what the server tells of the player, the turn of
/// every module, the first scene. Belongs to the session.
class Login {
public:
    /// A login that fails, for whatever reason, ends in the event `M_HandleLoginError`.
    void login(const LoginAccount& account);
    void loginByVK(const LoginAccount& account);
    void loginParms(const Data& fields);

    /// Asked when the player may enter the city; it calls what it gets when the time has come.
    using EnterGate = std::function<void(std::function<void()> enterCity)>;
    /// Fetches the basic info, for new players with the lord that they have chosen, and goes on to the city.
    void initData(const std::string& chosenLord = {}, EnterGate gate = {});
    /// Hands out the basic info: first the login steps take their shares, then the modules have their turn.
    /// The city follows when all of them are done.
    void handleGetBacisInfo(const Data& info, double serverTime, EnterGate gate = {});

    /// "a0" to "a3" or "ss": how a new player is led into the game.
    const std::string& getABTest() const { return abTest_; }
    bool hasSelectLord() const { return hasSelectLord_; }
    int getUpdRewardType() const { return answer_.up_reward_type; }
    void setUpdRewardType(int type) { answer_.up_reward_type = type; }
    /// The whole basic info of the login, as it was then, with its `time`.
    const Data& getLowLevelBasicInfo() const { return lowLevelBasicInfo_; }
    void setlowLevelBasicInfo(const Data& info) { lowLevelBasicInfo_ = info; }

    Signal<> started, failed;

private:
    template <class Request>
    void send(const Request& request, const std::string& uid, bool get = false);
    void handleLogin(const LoginRequest::Answer& answer);
    void handleLoginError(const std::string& reason);
    void refuse(const std::string& reason, bool isChoosingLord);
    void leadNewPlayer();
    void loginModules(const LoginData& login, Done all);
    void complete(const EnterGate& gate);

    std::string uid_;
    LoginRequest::Answer answer_;
    std::string abTest_;
    bool hasSelectLord_ = false;
    Data lowLevelBasicInfo_;
    Scope scope_;
};

inline constexpr Service<Login> gLogin;
