#include "localserver/research/Technology.h"
#include "localserver/state/Goods.h"

namespace localserver {

namespace {

Data talents(const Caller& caller) { return more(caller, "talents"); }
Data points(const Caller& caller) { return talents(caller)["genius_point"]; }

/// Buffs that the client is told of count on the server too, and come again with the next login.
Data keepBuffs(const Caller& caller, const Data& buffs) {
    Data told = Data::map();
    for (const auto& [id, value] : buffs.entries()) {
        const double sum = value.number() + studiedShare(caller, id);
        more(caller, "late")["update_buff"].set(id, sum);
        told.set(id, sum);
    }
    return told;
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
    const Data row = tables.row("brannock_genius", "sourceData")[id][std::to_string(lv + steps)];
    return Data::map(
        {{"genius_point", points(caller)}, {"update_buff", keepBuffs(caller, row["buff_effect"])}});
});

const Action reset("Reset_All_Talent", [](Caller& caller, const Data& fields) -> Answer {
    Goods goods(caller);
    if (!goods.pay(fields["type"].whole() == 1 ? Data::map({{"SR1", 1}}) : Data::map({{"D", 200}})))
        return tooPoor();
    std::int64_t back = points(caller).whole();
    Data lost = Data::map({{"10_spd_train", 0}});
    for (const auto& [id, level] : talents(caller)["genius"].entries()) {
        back += level.whole();
        const Data row = caller.world.tables.row("brannock_genius", "sourceData")[id][level.text()];
        for (const auto& [buff, value] : row["buff_effect"].entries()) lost.set(buff, 0);
    }
    talents(caller).set("genius", Data::map());
    talents(caller).set("genius_point", back);
    return goods.answer(Data::map({{"genius_point", back}, {"update_buff", keepBuffs(caller, lost)}}));
});

}  // namespace

}  // namespace localserver
