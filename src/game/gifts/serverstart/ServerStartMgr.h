#pragma once

#include "base/ByNumber.h"
#include "base/Scoped.h"
#include "base/Signal.h"
#include "core/player/User.h"
#include "game/redtips/RedTip.h"

#include <map>
#include <optional>

/// How far a reward is, with the server's numbers.
enum class ServerStartState : ByNumber { NotYet, Claimable, Taken, Expired };

struct ServerStartInfo {
    std::optional<std::map<int, ServerStartState>> list;  ///< by the numbers of `server_start`
    double dayEnd = 0;  ///< of the server's present day; what can be taken today can't be afterwards

    void completed();  ///< the server tells the seconds until then
};

/// The rewards that a new server has on some of its first days.
class ServerStartMgr : public ModuleBase {
public:
    ServerStartMgr();
    void init() override;

    /// Of the server, since it has opened: 1 on the first day.
    static int today();

    const ServerStartInfo& info() const { return info_; }
    /// Takes a record that has come with another answer.
    void setInfo(const Data& record);
    void getUserData(const Scoped<>& arrived = {}, bool mask = true);
    /// The reward counts as taken at once, until the server refuses it.
    void getReward(int number);

    Signal<> changed;
    RedTip waiting;  ///< what can be taken today

private:
    void countWaiting();
    void mark(int number, ServerStartState state);

    ServerStartInfo info_;
};

inline constexpr Module<ServerStartMgr> gServerStartMgr;
