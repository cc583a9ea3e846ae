// The titles of the kingdom lie under the shared "kingdom"/"titles" by their numbers. A player's own stands
// in his lord's record besides, where the login takes it from.

#include "localserver/world/Titles.h"

#include "base/Text.h"
#include "localserver/Chores.h"
#include "localserver/guild/Guilds.h"
#include "localserver/login/Accounts.h"
#include "localserver/lord/Lord.h"
#include "localserver/state/Goods.h"
#include "localserver/state/StartData.h"
#include "localserver/world/Cells.h"
#include "localserver/world/Wonders.h"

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

void take(Caller& caller, std::int64_t title) {
    const std::string key = text::of(title), holder = titles(caller)[key]["uid"].text();
    titles(caller).set(key, {});
    if (!holder.empty()) tell(caller, holder, 0);
}

/// A lord has one title at a time, and a title one lord.
void bestow(Caller& caller, std::int64_t title, const std::string& uid) {
    take(caller, title);
    take(caller, kingdomTitleOf(caller, uid));
    const Data lord = lordRecordOf(caller, uid);
    titles(caller).set(text::of(title), Data::map({{"titleId", title},
                                                   {"uid", uid},
                                                   {"name", lord["name"]},
                                                   {"gSN", Guilds(caller).of(uid)["g_s_name"]},
                                                   {"head", lord["head"]},
                                                   {"k", caller.account->state["k"]},
                                                   {"x", lord["x"]},
                                                   {"y", lord["y"]}}));
    tell(caller, uid, title);
}

/// The ruler leads the guild that holds the great wonder, however he has come to it.
const Chore crown([](Caller& caller) {
    if (!caller.account->state.has("lord")) return;
    const std::string ruler = Guilds(caller).find(wonderCell(caller, "")["gid"].text())["cuid"].text();
    if (ruler == titles(caller)[text::of(rulersTitle)]["uid"].text()) return;
    ruler.empty() ? take(caller, rulersTitle) : bestow(caller, rulersTitle, ruler);
});

const Action list("Get_King_Title", [](Caller& caller, const Data&) -> Answer {
    return Data::map({{"titles", Data::list(titles(caller).clone().values())}});
});

/// The ruler's own isn't his to give.
const Action give("Set_King_Title", [](Caller& caller, const Data& fields) -> Answer {
    const std::int64_t title = fields["id"].whole();
    const std::string uid = fields["uid"].text();
    if (!isRuler(caller) || !lordRecordOf(caller, uid) || title <= rulersTitle ||
        kingdomTitleOf(caller, uid) == rulersTitle ||
        !caller.world.tables.row("brannock_kingdom_title", text::of(title)))
        return notAllowed();
    bestow(caller, title, uid);
    return Data::map();
});

const Action cancel("Cancle_King_Title", [](Caller& caller, const Data& fields) -> Answer {
    if (!isRuler(caller) || fields["id"].whole() <= rulersTitle) return notAllowed();
    take(caller, fields["id"].whole());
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
