#pragma once

#include "game/lord/LordRecords.h"
#include "net/http/HCommandBase.h"
#include "net/http/HttpProxyBase.h"

#include <optional>
#include <string>

/// A price on the head of whoever holds the player's lord.
struct Prison_Set_Reward {
    static constexpr HttpProxyCode action{"Prison_Set_Reward"};
    std::string uid;
    double num = 0;
    Data fields() const { return Data::map({{"uid", uid}, {"num", num}}); }
    struct Answer {};
};
/// Frees him.
struct Prison_Deliver_Ransom {
    static constexpr HttpProxyCode action{"Prison_Deliver_Ransom"};
    struct Answer {};
};
struct Prison_Eat_Poison {
    static constexpr HttpProxyCode action{"Prison_Eat_Poison"};
    struct Answer {};
};
struct Prison_Resurrection {
    static constexpr HttpProxyCode action{"Prison_Resurrection"};
    bool free = false;  ///< after his time; otherwise he is paid for
    Data fields() const { return Data::map({{"free", free ? Data(1) : Data()}}); }
    struct Answer {};
};

/// Name and state of the player's lord, and who holds him. All that comes with other things; the requests
/// here are for a lord who is held or dead.
class HLordCommand : public HCommandBase {
public:
    /// Bound: `refershUIIndex` counts the prison records, `removeJailUI` is true when there is none any more.
    HLordCommand();

    const std::string& getLordName() const { return lordName_; }
    void setLordName(const std::string& name);
    const std::string& getLordNickName() const { return nickName_; }
    void setLordNickName(const std::string& name);
    int getLordLv() const { return lordLv_; }
    void setLordLv(int lv);
    LordState getLordState() const { return lordState_; }
    void setLordState(LordState state);
    const std::optional<LordJailDataStruct>& getJailData() const { return jailData_; }
    void setJailData(const Data& record);

    /// All of it, from the lord's record.
    void takeLord(const Data& lord);

    void handleMsg(const Reply<Prison_Set_Reward>& reply);
    void handleMsg(const Reply<Prison_Deliver_Ransom>& reply);
    void handleMsg(const Reply<Prison_Eat_Poison>& reply);
    void handleMsg(const Reply<Prison_Resurrection>& reply);

private:
    /// He lives, and nobody holds him.
    void freeLord();

    std::string lordName_, nickName_;
    int lordLv_ = 1;
    LordState lordState_{};
    std::optional<LordJailDataStruct> jailData_;
};

class HLordProxy : public HttpProxyBase<HLordCommand> {
public:
    using HttpProxyBase::HttpProxyBase;

    void requestPrisonSetReward(const std::string& uid, double num) const;
    void requestPrisonDeliverRansom() const;
    void requestEatPoison() const;
    void requestPrisonResurrection(bool free) const;
};
