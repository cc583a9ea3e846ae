// The titles of the kingdom lie under the shared "kingdom"/"titles" by their numbers. A player's own stands
// in his lord's record besides, where the login takes it from.

#include "localserver/world/Titles.h"

#include "localserver/guild/Guilds.h"
#include "localserver/login/Accounts.h"
#include "localserver/lord/Lord.h"
#include "localserver/state/Goods.h"
#include "localserver/state/StartData.h"
#include "localserver/world/Cells.h"

namespace localserver {

namespace {

Data titles(Caller& caller) { return shared(caller)["kingdom"]["titles"]; }

/// Shows the change on the lord's castle, and to himself.
void tell(Caller& caller, const std::string& uid, std::int64_t title) {
    if (isFixed(caller, uid)) return tellCell(caller, placeOf(lordRecordOf(caller, uid)));
    Caller holder = callerFor(caller, *accountOf(caller.world, uid));
    holder.account->state["lord"].set("titleId", title);
    tellCell(holder, ownPlace(holder));
    holder.push("Ack_Kingdom_TitleId", Data::map({{"KindomTitleId", title}}));
}

void take(Caller& caller, const std::string& title) {
    const std::string holder = titles(caller)[title]["uid"].text();
    titles(caller).set(title, {});
    if (!holder.empty()) tell(caller, holder, 0);
}

const Action list("Get_King_Title", [](Caller& caller, const Data&) -> Answer {
    return Data::map({{"titles", Data::list(titles(caller).clone().values())}});
});

/// A lord has one title at a time. The ruler's isn't his to give.
const Action give("Set_King_Title", [](Caller& caller, const Data& fields) -> Answer {
    const std::string title = fields["id"].text(), uid = fields["uid"].text();
    const Data lord = lordRecordOf(caller, uid);
    const std::int64_t before = kingdomTitleOf(caller, uid);
    if (!isRuler(caller) || !lord || fields["id"].whole() <= rulersTitle || before == rulersTitle ||
        !caller.world.tables.row("brannock_kingdom_title", title))
        return notAllowed();
    take(caller, title);
    take(caller, std::to_string(before));
    titles(caller).set(title, Data::map({{"titleId", fields["id"].whole()},
                                         {"uid", uid},
                                         {"name", lord["name"]},
                                         {"gSN", Guilds(caller).of(uid)["g_s_name"]},
                                         {"head", lord["head"]},
                                         {"k", caller.account->state["k"]},
                                         {"x", lord["x"]},
                                         {"y", lord["y"]}}));
    tell(caller, uid, fields["id"].whole());
    return Data::map();
});

const Action cancel("Cancle_King_Title", [](Caller& caller, const Data& fields) -> Answer {
    if (!isRuler(caller) || fields["id"].whole() <= rulersTitle) return notAllowed();
    take(caller, fields["id"].text());
    return Data::map();
});

}  // namespace

std::int64_t kingdomTitleOf(Caller& caller, const std::string& uid) {
    if (!isFixed(caller, uid)) return lordRecordOf(caller, uid)["titleId"].whole();
    for (const Data& title : titles(caller).values())
        if (title["uid"].text() == uid) return title["titleId"].whole();
    return 0;
}

bool isRuler(const Caller& caller) { return caller.account->state["lord"]["titleId"].whole() == rulersTitle; }

}  // namespace localserver
