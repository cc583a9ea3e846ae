/*
 * Keeps the player's map bookmarks and hands out his "npcFormation". The marks lie in a map under
 * the key of their place, so a place has one mark at most, and adding and updating share one
 * function.
 */
#include "localserver/state/Goods.h"

namespace localserver {

namespace {

std::string keyOf(const Data& mark) {
    return mark["k"].text() + "," + mark["x"].text() + "," + mark["y"].text();
}

const Action view("Get_Bookmark_View_DATA", [](Caller& caller, const Data&) -> Answer {
    return Data::map({{"bookmark", Data::list(more(caller, "bookmarks").clone().values())}});
});

Answer keep(Caller& caller, const Data& fields, bool isKnown) {
    Data marks = more(caller, "bookmarks");
    // An add must find the place unmarked and an update must find it marked, so neither can do the
    // other's work. As the key is the place, an update changes name and type but can't move a
    // mark.
    if (!fields["x"] || !fields["y"] || marks.has(keyOf(fields)) != isKnown) return notAllowed();
    Data mark = Data::map();
    for (const char* name : {"k", "x", "y", "name", "type"}) mark.set(name, fields[name]);
    marks.set(keyOf(fields), mark);
    return Data::map();
}
const Action add("Add_Bookmark",
                 [](Caller& caller, const Data& fields) { return keep(caller, fields, false); });
const Action update("Update_Bookmark",
                    [](Caller& caller, const Data& fields) { return keep(caller, fields, true); });

const Action remove("Delete_Bookmark", [](Caller& caller, const Data& fields) -> Answer {
    more(caller, "bookmarks").set(keyOf(fields), {});
    return Data::map();
});

const Action formation("Get_NPC_Formation", [](Caller& caller, const Data&) -> Answer {
    return Data::map({{"formation", more(caller, "npcFormation").clone()}});
});

}  // namespace

}  // namespace localserver
