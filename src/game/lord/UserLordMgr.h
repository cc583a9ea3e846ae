#pragma once

#include "base/Signal.h"
#include "core/player/User.h"
#include "ui/scenes/MgrBase.h"

#include <cstdint>
#include <string>

/// The player's lord. What the server says of him is the record "lordInfo", which screens bind to.
class UserLordMgr : public MgrBase {
public:
    void onLogin(const LoginData& login, Done done) override;

    std::string getLordName() const { return info()["name"].text(); }
    std::string getLordUid() const { return info()["uid"].text(); }
    int getLordImageId() const { return static_cast<int>(info()["head"].whole(1001)); }

    int getLordLv() const { return static_cast<int>(info()["lv"].whole()); }
    void setLordLv(int level);
    Signal<> lordLvUp;

    /// Asks the server for the whole record, once as long as nobody wants it `fresh`.
    void getLordInfo(bool fresh = false);

    /// How strong he and all that is his are.
    std::int64_t getLordSword() const { return info()["sword"].whole(); }
    void setLordSword(std::int64_t sword);

    int getLordPower() const { return static_cast<int>(info()["power"].whole()); }
    /// Stamina. As long as it comes back by itself the server is asked for it from time to time.
    void setLordPower(int stamina);
    bool isPowerEnough(int stamina) const { return stamina <= getLordPower(); }

private:
    static Data info() { return gUser->getModuleData("lordInfo"); }
    void answerOthers();
    void handleGetInfo(const Data& answer);
    void startTimerForPower();
    void reflashLordStamina();

    bool isCached_ = false;
};

inline constexpr Module<UserLordMgr> gLordMgr;
