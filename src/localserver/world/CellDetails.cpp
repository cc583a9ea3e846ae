// What the client learns when it asks about one cell.

#include "localserver/guild/Guilds.h"
#include "localserver/lord/Lord.h"
#include "localserver/state/Goods.h"
#include "localserver/state/StartData.h"
#include "localserver/world/Cells.h"
#include "localserver/world/Wilds.h"

namespace localserver {

namespace {

// The prison is a map by the prisoner's uid; the client gets a list of pairs, which is empty when
// nobody is held.
Data prisonersOf(const Data& prison) {
    Data list = Data::list();
    for (const auto& [uid, lord] : prison.entries())
        list.append(Data::map({{"k", uid}, {"v", lord["name"]}}));
    return list;
}

Data cityDetail(Caller& caller, const Data& cell) {
    const std::string uid = cell["uid"].text();
    const Data& state = caller.account->state;
    const bool isOwn = uid == state["lord"]["uidk"].text();
    const Data lord = lordRecordOf(caller, uid);
    const Data guild = Guilds(caller).of(uid);
    // The player's own prisoners are in his own state, those of the other lords in their records.
    const Data prison = isOwn ? more(caller, "prison") : lord["prison"];
    return Data::map({{"uid", uid},
                      {"name", cell["uN"]},
                      {"gname", guild["g_s_name"]},
                      {"gid", guild["gid"]},
                      {"guildOrder", guild["members"][uid]["status"]},
                      {"power", lord["sword"]},
                      {"killNum", lord["stat"]["1"]["3"]},
                      {"head", lord["head"]},
                      {"kid", cell["k"]},
                      {"titleStr", lord["title"]},
                      {"hasEmbassy", shared(caller)["embassies"][uid]["max"].whole() > 0},
                      {"lv", cell["lv"]},
                      {"lord", lord["lordState"].whole(1)},
                      {"jailList", prisonersOf(prison)}});
}

Data fieldDetail(Caller& caller, const Data& cell) {
    Data detail = Data::map({{"maxNum", cell["info"]["num"]}, {"lv", cell["lv"]}});
    // A field without a lord has only its amount and its level to show.
    if (!cell.has("uid")) return detail;
    // The guild's short name is "gN" in the cell but "gname" in the answer.
    for (const auto& [name, field] : {std::pair{"uid", "uid"}, {"gid", "gid"}, {"gname", "gN"}})
        detail.set(name, cell[field]);
    // Only the player's own marches are found here. For a field that another lord holds this is
    // empty, and the values below are made up from the season's end and the field's whole amount.
    const Data march = more(caller, "marches")[cell["marchId"].text()];
    // The other lords gather all day long.
    const double end = seasonEnd(caller.now, placeOf(cell));
    // One day before the end: with an end at 200000 the gathering is shown as begun at 113600.
    detail.set("startTime", march ? march["sTime"] : Data(end - 86'400));
    detail.set("endTime", march ? march["eTime"] : Data(end));
    detail.set("weight", march ? march["weight"] : cell["info"]["num"]);
    return detail;
}

// The named values come from the cell's "info" and keep their names. For monsters and nests, "eT"
// has been filled in by cellAt().
Data fieldsOf(const Data& cell, std::initializer_list<const char*> names) {
    Data detail = Data::map({{"lv", cell["lv"]}, {"endTime", cell["info"]["eT"]}});
    for (const char* name : names) detail.set(name, cell["info"][name]);
    return detail;
}

Data wonderDetail(Caller& caller, const Data& cell) {
    Data detail = fieldsOf(cell, {"id", "state", "gImg", "nextOpenTime", "pkEndTime"});
    // A wonder belongs to a guild rather than to a lord, so the holder is looked up by "gid" and
    // not by "uid" as for a castle.
    const Data guild = Guilds(caller).find(cell["gid"].text());
    detail.set("type", cell["info"]["id"]);
    detail.set("kid", cell["k"]);
    detail.set("gid", cell["gid"]);
    detail.set("name", guild["cu_name"]);
    detail.set("gFName", guild["g_name"]);
    detail.set("gSName", guild["g_s_name"]);
    return detail;
}

}  // namespace

Data detailOf(Caller& caller, Place place) {
    const Data cell = cellAt(caller, place);
    // Bare land has no cell to read the kingdom from, so the player's own is taken.
    const Data kingdom = cell ? cell["k"] : caller.account->state["k"];
    Data detail = Data::map({{"k", kingdom}, {"x", place.x}, {"y", place.y}, {"tp", cell["tp"].whole()}});
    // Each kind has its own field in the answer, with its own set of values. Camps and bare land
    // add none, so their answer is just the place and its type.
    switch (cellKindOf(cell)) {
        case CellKind::Castle:
            detail.set("mapCityDetail", cityDetail(caller, cell));
            break;
        case CellKind::Field:
            detail.set("mapResDetail", fieldDetail(caller, cell));
            break;
        case CellKind::Monster:
            detail.set("mapNpcDetail", fieldsOf(cell, {"id", "type", "hp", "power"}));
            break;
        case CellKind::Nest:
            detail.set("mapBossDetail", fieldsOf(cell, {"id", "power"}));
            break;
        case CellKind::Wonder:
            detail.set("mapWonderDetail", wonderDetail(caller, cell));
            break;
        case CellKind::Camp:
        case CellKind::Bare:
            break;
    }
    return detail;
}

}  // namespace localserver
