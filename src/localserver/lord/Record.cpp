// The lord's record, his experience, his names and his titles.

#include "base/Text.h"
#include "localserver/guild/Guilds.h"
#include "localserver/items/Items.h"
#include "localserver/login/LoginPart.h"
#include "localserver/lord/Lord.h"
#include "localserver/state/StartData.h"

#include <algorithm>

namespace localserver {

namespace {

const Action view("LordAction.lordView", [](Caller& caller, const Data&) -> Answer {
    Lord lord(caller);
    // The answer is dropped: the call is made for its effect on the lord, and so it comes before
    // the record is copied.
    lord.answer();
    return lord.record.clone();
});

/// The login tells some of him in other sections than his own.
const CatchUp beforeLogin{
    CatchUpOrder::Lord, [](Caller& caller) {
        Lord lord(caller);
        lord.answer();
        // A handle on the account's state, not a copy: what is set below is what the login sends
        // on.
        Data state = caller.account->state, bagged = Data::map();
        state.set("stamina", lord.record["power"]);
        // Keeps the highest value reached: with 500 stored and 450 now, it stays at 500.
        state.set("his_Sword", std::max(state["his_Sword"].whole(), lord.record["sword"].whole()));
        // The section is built anew from the bag, so pieces that have left the bag disappear from
        // it too.
        for (const auto& [idu, piece] : lord.record["equip_bag"].entries())
            bagged.set(idu, Data::map({{"id", piece["id"]}}));
        state["bagView"].set("equip", bagged);
        // Despite its name, the client reads "end_time" as the seconds left.
        const Data forge = lord.coolDown();
        state["maincity"].set("forging", Data::map({{"end_time", forge["cd"]}, {"clean", forge["clean"]}}));
    }};

const Action serverLevel("AttackAction.serverLevelAddition", [](Caller& caller, const Data&) -> Answer {
    return Data::map({{"server_lv", shared(caller)["server_lv"]}});
});

const Action useExpItems("LordAction.lvUp", [](Caller& caller, const Data& fields) -> Answer {
    Lord lord(caller);
    const std::string item = fields["item_id"].text();
    const std::int64_t count = countOf(fields["item_num"]);
    // An unknown item, or one that gives no experience, comes out as 0 here and is refused below.
    const std::int64_t exp = lord.row("item", item)["effect"]["Lord_exp"].whole();
    if (count < 1 || exp < 1) return notAllowed();
    // A missing row for the next level marks the top one: at level 9 the row asked for is
    // lordlv_10. This is checked before paying, so that no items are spent in vain.
    if (!lord.row("lord_exp", text::of("lordlv_", lord.level() + 1))) return atLimit();
    if (!lord.goods.pay(Data::map({{item, count}}))) return tooPoor();
    const std::int64_t gained = lord.gainExp(exp * count);
    return lord.answer(Data::map({{"lv", lord.level()}, {"exp", gained}}));
});

// --- Names

bool isAnothersName(Caller& caller, const std::string& name) {
    // The player's own uid is skipped, so his present name does not count as taken.
    return std::ranges::any_of(allLords(caller), [&](const std::string& uid) {
        return uid != caller.account->state["uid"].text() && lordRecordOf(caller, uid)["name"].text() == name;
    });
}

// The limit counts bytes and not characters: 12 bytes hold twelve ASCII letters, but just four
// Chinese characters of three bytes. A name of blanks does not fit.
bool fits(const std::string& name, std::size_t bytes) {
    return !text::trimmed(name).empty() && name.size() <= bytes && text::isUtf8(name);
}

const Action changeName("LordAction.changeName", [](Caller& caller, const Data& fields) -> Answer {
    Lord lord(caller);
    const std::string name = fields["name"].text();
    if (!fits(name, 12)) return Answer::refusal("lord_nameUnfit");
    if (isAnothersName(caller, name)) return Answer::refusal("lord_nameTaken");
    if (fields["guide_id"].text().empty())
        if (const auto refusal = spend(caller, lord.goods, "CN1", 1, Lacking::Bought)) return *refusal;
    lord.record.set("name", name);
    // Has to follow the change of the record, so that the guild's side is renewed with the new
    // name.
    renewMembership(caller);
    return lord.goods.answer();
});

// Unlike the name, a nickname may be one that somebody else has; it has 10 bytes and costs a
// different item.
const Action changeNickName("LordAction.changeNickName", [](Caller& caller, const Data& fields) -> Answer {
    Lord lord(caller);
    const std::string name = fields["name"].text();
    if (!fits(name, 10)) return Answer::refusal("lord_nameUnfit");
    if (const auto refusal = spend(caller, lord.goods, "CN2", 1, Lacking::Bought)) return *refusal;
    lord.record.set("nickName", name);
    return lord.goods.answer();
});

// --- Titles

const Action viewTitles("LordAction.lordTitleView", [](Caller& caller, const Data&) -> Answer {
    const Lord lord(caller);
    return more(caller, "titles").clone();
});

/// Without a title the worn one comes off.
const Action wearTitle("LordAction.setLordTitle", [](Caller& caller, const Data& fields) -> Answer {
    Lord lord(caller);
    const Data id = fields["title"], title = more(caller, "titles")[id.text()];
    // An id must be among the titles he holds. Without an id no title is found, so the two fields
    // set below are both emptied.
    if (id && !title) return notAllowed();
    lord.record.set("title", id);
    lord.record.set("title_end_time", title["end_time"]);
    return Data::map({{"title", id}, {"end_time", title["end_time"]}});
});

}  // namespace

}  // namespace localserver
