#pragma once

#include "game/chat/ChatRecords.h"
#include "net/http/HCommandBase.h"
#include "net/http/HttpProxyBase.h"

#include <map>
#include <string>

struct Shield_Player {
    static constexpr HttpProxyCode action{"Shield"};
    std::string uid;
    Data fields() const { return Data::map({{"uid", uid}}); }
    using Answer = BlackListPeopleMassageStruct;
};
struct Unshield_Player {
    static constexpr HttpProxyCode action{"UnShield"};
    std::string uid;
    Data fields() const { return Data::map({{"uid", uid}}); }
    using Answer = BlackListPeopleMassageStruct;
};
struct Get_Black_List {
    static constexpr HttpProxyCode action{"BlackList"};
    struct Answer {};
};

/// Players of whom this one wants to hear nothing.
class HBlackListCommand : public HCommandBase {
public:
    HBlackListCommand();

    /// By the uids that the server gives them.
    const std::map<std::string, BlackListPeopleMassageStruct>& blackList() const { return blackList_; }
    bool isBlocked(const std::string& uidk) const { return blackList_.contains(uidk); }
    void setDataMassage(const Data& list);
    void insertBlackList(const BlackListPeopleMassageStruct& player) { blackList_[player.uidk] = player; }
    void removeBlackList(const BlackListPeopleMassageStruct& player) { blackList_.erase(player.uidk); }

    void handleMsg(const Reply<Shield_Player>& reply);
    void handleMsg(const Reply<Unshield_Player>& reply);
    void handleMsg(const Reply<Get_Black_List>&) {}  // it came with the login
    void handleRefusal(const Reply<Shield_Player>& reply);
    void handleRefusal(const Reply<Unshield_Player>& reply);

private:
    std::map<std::string, BlackListPeopleMassageStruct> blackList_;
};

class HBlackListProxy : public HttpProxyBase<HBlackListCommand> {
public:
    using HttpProxyBase::HttpProxyBase;

    /// Blocks somebody, or lets him be heard again. The chat hides or shows his lines at once.
    void toggle(const std::string& uidk) const;
    void shieldMassage(const std::string& uidk) const;
    void unShieldMassage(const std::string& uidk) const;
    void blackListMassage() const;
};
