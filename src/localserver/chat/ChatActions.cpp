// Blocked players, rankings and translations.

#include "localserver/state/Goods.h"
#include "localserver/state/StartData.h"

#include <algorithm>

namespace localserver {

namespace {

Answer block(Caller& caller, const Data& fields, bool blocks) {
    const std::string uid = fields["uid"].text();
    const Data player = shared(caller)["players"][uid];
    if (!player) return notAllowed();
    Data known = player.clone();
    known.set("uid", uid);
    more(caller, "blocked").set(uid, blocks ? known : Data());
    return known.clone();
}
const Action shield("Shield", [](Caller& caller, const Data& fields) { return block(caller, fields, true); });
const Action unshield("UnShield",
                      [](Caller& caller, const Data& fields) { return block(caller, fields, false); });
const Action list("BlackList", [](Caller& caller, const Data&) -> Answer {
    return Data::map({{"BlackList", Data::list(more(caller, "blocked").clone().values())}});
});

/// Everybody by his power.
const Action rank("Rank_View", [](Caller& caller, const Data& fields) -> Answer {
    const std::int64_t length = std::max<std::int64_t>(1, fields["page_num"].whole(20));
    const std::int64_t page = std::max<std::int64_t>(1, fields["page"].whole(1));
    std::vector<Data> players = shared(caller)["players"].clone().values();
    players.push_back(caller.account->state["lord"].clone());
    std::stable_sort(players.begin(), players.end(),
                     [](const Data& a, const Data& b) { return a["sword"].number() > b["sword"].number(); });
    const auto count = static_cast<std::int64_t>(players.size());
    Data list = Data::list();
    std::int64_t mine = 0;
    for (std::int64_t i = 0; i < count; ++i) {
        Data& player = players[static_cast<std::size_t>(i)];
        player.set("rank", i + 1);
        if (player["uid"] == caller.account->state["uid"]) mine = i + 1;
        if (i / length + 1 == page) list.append(player);
    }
    return Data::map({{"page", page},
                      {"page_max", (count + length - 1) / length},
                      {"rank_list", list},
                      {"admire_num", 0},
                      {"my_rank", mine}});
});

/// No dictionary here: the text shows for which language it was asked.
const Action translate("Chat_Translate", [](Caller&, const Data& fields) -> Answer {
    return Data::map({{"msgId", fields["msgId"]},
                      {"content", "[" + fields["tolang"].text() + "] " + fields["content"].text()}});
});

const Action activity("Single_Activity",
                      [](Caller& caller, const Data&) -> Answer { return more(caller, "activity").clone(); });

}  // namespace

}  // namespace localserver
