#include "base/Text.h"
#include "localserver/state/Goods.h"
#include "localserver/state/Records.h"

namespace localserver {

namespace {

Data mounts(const Caller& caller) { return more(caller, "mounts"); }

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
    mapAt(mounts(caller), "special").set(mount, 1);
    mounts(caller).set("on", mount);
    return goods.answer();
});

}  // namespace

}  // namespace localserver
