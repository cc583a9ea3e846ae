/*
 * Keeps the lists of lords in rallies and garrisons. Entries are built from a march as it stands
 * at that moment, and are found again by the march's id or the lord's uid. Records passed in by
 * value still refer to the shared ones, so joining, removing and hurrying change what everybody
 * reads.
 */
#include "localserver/world/Members.h"

#include "localserver/guild/Guilds.h"
#include "localserver/state/StartData.h"
#include "localserver/world/MarchLimits.h"
#include "localserver/world/Troops.h"

#include <algorithm>
#include <cmath>

namespace localserver {

namespace {

struct Found {
    Data member;
    std::string rally;  ///< empty for a garrison
};

// Looks through the participants only, so a leader's march isn't found. Without a match `member`
// is empty, which `hurryMember` checks.
Found findMember(Caller& caller, const std::string& marchId) {
    for (const char* kind : {"rallies", "garrisons"})
        for (const auto& [id, list] : shared(caller)[kind].entries())
            for (const Data& member : list["participant"].values())
                if (member["marchId"].text() == marchId)
                    return {member, std::string_view(kind) == "rallies" ? id : ""};
    return {};
}

}  // namespace

Data memberOf(const March& march) {
    const Data& lord = march.caller.account->state["lord"];
    const Data guild = Guilds(march.caller).own();
    // `sum` and the times don't follow the march later; the soldiers are cloned so that both
    // records can change apart.
    return Data::map({{"uid", lord["uidk"]},
                      {"name", lord["name"]},
                      {"head", lord["head"]},
                      {"gName", guild["g_name"]},
                      {"SgName", guild["g_s_name"]},
                      {"sum", sizeOf(march.soldiers())},
                      {"startTime", march.record["sTime"]},
                      {"endTime", march.record["eTime"]},
                      {"marchId", march.id()},
                      {"soldier", march.record["formation"]["soldier"].clone()}});
}

Data leaderOf(const March& march) {
    Data leader = memberOf(march);
    leader.set("gId", Guilds(march.caller).own()["gid"]);
    leader.set("k", march.caller.account->state["k"]);
    leader.set("x", march.home().x);
    leader.set("y", march.home().y);
    // The most soldiers the whole rally may have, the leader's included; joining is checked
    // against it.
    leader.set("total", castleEffect(march.caller, "row_limit"));
    leader.set("lord", march.record["formation"]["lord"]);
    leader.set("hero", march.record["formation"]["hero"].clone());
    return leader;
}

// With a leader's 1000 and members of 500 and 250, this is 1750 times `powerOfASoldier`.
double powerOf(const Data& list) {
    double soldiers = list["publisher"]["sum"].number();
    for (const Data& member : list["participant"].values()) soldiers += member["sum"].number();
    return soldiers * powerOfASoldier;
}

bool isLedBySelf(const Caller& caller, const Data& list) {
    // An unknown rally is an empty record, and is led by nobody.
    return list && list["publisher"]["uid"].text() == caller.account->state["lord"]["uidk"].text();
}

void join(Data list, const March& march) {
    if (!list["participant"].isContainer()) list.set("participant", Data::list());
    list["participant"].append(memberOf(march));
}

void removeMember(Data list, const std::string& uid) {
    Data left = Data::list();
    for (const Data& member : list["participant"].values())
        if (member["uid"].text() != uid) left.append(member);
    // The new list is put in only where there is a record, so a rally that is already gone is left
    // alone.
    if (list) list.set("participant", left);
}

bool isMemberOnItsWay(Caller& caller, const std::string& marchId) {
    return findMember(caller, marchId).member["endTime"].number() > caller.now;
}

void hurryMember(Caller& caller, const std::string& marchId, double seconds) {
    auto [member, rally] = findMember(caller, marchId);
    if (!member) return;
    // Never earlier than the current second: at 1000.7, an arrival at 1100 hurried by 300 becomes
    // 1000, not 800, and then counts as arrived.
    member.set("endTime", std::max(std::floor(caller.now), member["endTime"].number() - seconds));
    Data told = Data::map({{"uid", member["uid"]}, {"endTime", member["endTime"]}});
    if (!rally.empty()) told.set("massId", rally);
    caller.push("Ack_Mass_Accelerate", told);
}

}  // namespace localserver
