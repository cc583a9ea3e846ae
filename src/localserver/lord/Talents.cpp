#include "localserver/buffs/LastingBuffs.h"
#include "localserver/state/Goods.h"
#include "localserver/state/Records.h"

namespace localserver {

namespace {

Data talents(const Caller& caller) { return more(caller, "talents"); }
Data points(const Caller& caller) { return talents(caller)["genius_point"]; }

/// What a talent gives at a level, with all the levels below it.
Data effectOf(const Caller& caller, const std::string& id, std::int64_t lv) {
    return caller.world.tables.row("brannock_genius", "sourceData")[id][std::to_string(lv)]["buff_effect"];
}

const Action all("GET_All_Talent_Data",
                 [](Caller& caller, const Data&) -> Answer { return talents(caller).clone(); });

const Action study("Study_Talent", [](Caller& caller, const Data& fields) -> Answer {
    const std::string id = fields["genius_id"].text();
    Tables& tables = caller.world.tables;
    const std::int64_t highest = tables.row("brannock_genius", "geniusLv")[id]["maxLv"].whole();
    Data levels = talents(caller)["genius"];
    const std::int64_t lv = levels[id].whole(), wanted = fields["max"].whole() == 1 ? highest - lv : 1;
    const std::int64_t steps = std::min({wanted, highest - lv, points(caller).whole()});
    if (steps <= 0) return notAllowed();
    levels.set(id, lv + steps);
    talents(caller).set("genius_point", points(caller).whole() - steps);
    const Data told = changeLastingBuffs(caller, effectOf(caller, id, lv), effectOf(caller, id, lv + steps));
    return Data::map({{"genius_point", points(caller)}, {"update_buff", told}});
});

const Action reset("Reset_All_Talent", [](Caller& caller, const Data& fields) -> Answer {
    Goods goods(caller);
    if (!goods.pay(fields["type"].whole() == 1 ? Data::map({{"SR1", 1}}) : Data::map({{"D", 200}})))
        return tooPoor();
    std::int64_t back = points(caller).whole();
    Data told = Data::map();
    for (const auto& [id, level] : talents(caller)["genius"].entries()) {
        back += level.whole();
        for (const auto& [buff, total] :
             changeLastingBuffs(caller, effectOf(caller, id, level.whole()), {}).entries())
            told.set(buff, total);
    }
    talents(caller).set("genius", Data::map());
    talents(caller).set("genius_point", back);
    return goods.answer(Data::map({{"genius_point", back}, {"update_buff", told}}));
});

}  // namespace

}  // namespace localserver
