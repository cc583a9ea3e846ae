// What the lord wears and rides, and all that is known of him.

#include "base/Json.h"
#include "base/Text.h"
#include "localserver/state/Goods.h"

namespace localserver {

namespace {

Data lord(const Caller& caller) { return caller.account->state["lord"]; }
Data mounts(const Caller& caller) { return more(caller, "mounts"); }

const Action view("LordAction.lordView",
                  [](Caller& caller, const Data&) -> Answer { return lord(caller).clone(); });

/// Clothes have numbers from 1000 on: people, kind and piece. 1 is worn at site 7, 0 at 8, 2 at 9.
std::string siteOf(const std::string& piece) {
    const char kind = piece.size() > 1 ? piece[1] : ' ';
    return kind == '1' ? "7" : kind == '0' ? "8" : "9";
}

const Action save("Save", [](Caller& caller, const Data& fields) -> Answer {
    Data worn = Data::map();
    for (const Data& piece : readJson(fields["fashion_json"].text()).data.values()) {
        const std::string site = siteOf(piece.text());
        if (!lord(caller)["dress"][site].has(piece.text())) return notAllowed();
        worn.set(site, piece.text());
    }
    lord(caller).set("dressOn", worn);
    return Data::map({{"dressOn", worn.clone()}});
});

const Action buy("Buy", [](Caller& caller, const Data& fields) -> Answer {
    Goods goods(caller);
    for (const Data& piece : readJson(fields["fashion_json"].text()).data.values()) {
        if (!goods.pay(Data::map({{"D", 100}}))) return tooPoor();
        Data owned = lord(caller)["dress"];
        const std::string site = siteOf(piece.text());
        if (!owned.has(site)) owned.set(site, Data::map());
        owned[site].set(piece.text(), 1);
    }
    return goods.answer(Data::map({{"dress", lord(caller)["dress"].clone()}}));
});

const Action viewMounts("LordMount",
                        [](Caller& caller, const Data&) -> Answer { return mounts(caller).clone(); });

const Action ride("NowLordMount", [](Caller& caller, const Data& fields) -> Answer {
    Data mine = mounts(caller);
    switch (fields["type"].whole()) {
        case 1:
            if (fields["grade"].whole() > mine["grade"].whole()) return notAllowed();
            mine.set("on", "MT1_" + fields["grade"].text());
            break;
        case 2:
            if (!mine["special"].has(fields["mount_id"].text())) return notAllowed();
            mine.set("on", fields["mount_id"]);
            break;
        default:
            mine.set("on", 0);
    }
    return Data::map();
});

const Action advance("Order", [](Caller& caller, const Data&) -> Answer {
    Data mine = mounts(caller);
    const std::int64_t grade = mine["grade"].whole() + 1;
    const Data row = caller.world.tables.row("brannock_mount_FB", text::of("MT1_", grade));
    Goods goods(caller);
    if (!row) return notAllowed();
    if (!goods.pay(row["advance"])) return tooPoor();
    mine.set("grade", grade);
    mine.set("on", text::of("MT1_", grade));
    return goods.answer(Data::map({{"on", mine["on"]}, {"grade", grade}}));
});

const Action exchange("Exchange", [](Caller& caller, const Data& fields) -> Answer {
    const std::string mount = fields["mount_id"].text();
    const Data row = caller.world.tables.row("brannock_mount_FB", mount);
    if (!row["exchange"]) return notAllowed();
    Goods goods(caller);
    if (!goods.pay(row["exchange"])) return tooPoor();
    mounts(caller)["special"].set(mount, 1);
    mounts(caller).set("on", mount);
    return goods.answer();
});

}  // namespace

}  // namespace localserver
