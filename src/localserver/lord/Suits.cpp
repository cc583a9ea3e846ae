#include "localserver/state/Goods.h"
#include "localserver/task/DailyTasks.h"

namespace localserver {

namespace {

Data suits(const Caller& caller) { return more(caller, "suits"); }

/// What a login brings besides the basic info.
const Action late("Suit_Login_Data", [](Caller& caller, const Data&) -> Answer {
    Data info = more(caller, "late").clone();
    info.set("pokedex", suits(caller).clone());
    info.set("dailyTask", dailyTasksOf(caller));
    info.set("boatView", more(caller, "ship").clone());
    info.set("BlackList", Data::list(more(caller, "blocked").clone().values()));
    return info;
});

const Action view("Suit_View", [](Caller& caller, const Data&) -> Answer {
    return Data::map({{"pokedex", suits(caller).clone()}});
});

const Action activate("Suit_Active", [](Caller& caller, const Data& fields) -> Answer {
    const std::string part = fields["part"].text();
    for (const Data& suit : suits(caller).values()) {
        if (!suit["part"].has(part)) continue;
        Goods goods(caller);
        if (!goods.pay(Data::map({{part, 1}}))) return tooPoor();
        Data parts = suit["part"];
        parts.set(part, parts[part].whole() + 1);
        return goods.answer(Data::map({{"update_buff", Data::map({{"1_hp", 0.02}})}}));
    }
    return notAllowed();
});

/// A suit rises when all its parts are further than it.
const Action advance("Suit_Enhance", [](Caller& caller, const Data& fields) -> Answer {
    Data suit = suits(caller)[fields["suit"].text()];
    if (!suit) return notAllowed();
    for (const Data& star : suit["part"].values())
        if (star.whole() <= suit["star"].whole()) return notAllowed();
    suit.set("star", suit["star"].whole() + 1);
    return Data::map({{"update_buff", Data::map({{"1_attack", 0.01 * suit["star"].number()}})}});
});

}  // namespace

}  // namespace localserver
