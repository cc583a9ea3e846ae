// The map, marches and rallies at the gate. Pushes go to the player who asks.

#include "base/Text.h"
#include "localserver/Chores.h"
#include "localserver/items/Items.h"
#include "localserver/state/StartData.h"
#include "localserver/world/Marches.h"

#include <cmath>

namespace localserver {

namespace {

enum State { Go = 1, Back = 2, End = 3, Stay = 4 };
constexpr double marchSeconds = 60;

/// By "x,y".
Data cells(Caller& caller) { return shared(caller)["cells"]; }
Data marches(const Caller& caller) { return more(caller, "marches"); }

std::string keyOf(const Data& place) { return place["x"].text() + "," + place["y"].text(); }

/// The player's castle as the map shows it.
Data castle(Caller& caller) {
    const Data& state = caller.account->state;
    return Data::map({{"uid", state["uid"]},
                      {"k", state["k"]},
                      {"x", state["x"]},
                      {"y", state["y"]},
                      {"lv", state["maincity"]["building_list"]["1"]["build_lv"]},
                      {"tp", 1},
                      {"uN", state["lord"]["name"]},
                      {"info", Data::map({{"id", 1}, {"attack", "0"}})}});
}

/// The whole screen around a place.
const Command map("Req_Map_Data", [](Caller& caller, const Data& body) {
    constexpr double reach = 20;
    Data list = Data::list();
    const auto add = [&](const Data& cell) {
        if (std::abs(cell["x"].number() - body["x"].number()) <= reach &&
            std::abs(cell["y"].number() - body["y"].number()) <= reach)
            list.append(cell);
    };
    for (const Data& cell : cells(caller).values()) add(cell);
    add(castle(caller));
    caller.push("Ack_Map_Data_Recv", Data::map({{"mapCellData", list}}));
    Data shown = Data::list(shared(caller)["marches"].clone().values());
    for (const Data& march : marches(caller).values())
        shown.append(Data::map({{"id", march["marchId"]},
                                {"tp", march["marchTp"]},
                                {"to", march["marchTo"]},
                                {"startTime", march["sTime"]},
                                {"endTime", march["eTime"]},
                                {"startPosX", march["startPosX"]},
                                {"startPosY", march["startPosY"]},
                                {"endPosX", march["endPosX"]},
                                {"endPosY", march["endPosY"]},
                                {"uid", caller.account->state["uid"]}}));
    caller.push("Ack_Map_March_Recv", Data::map({{"marchInfo", shown}}));
});

void tellDetail(Caller& caller, const Data& body) {
    const Data cell =
        keyOf(body) == keyOf(caller.account->state) ? castle(caller) : cells(caller)[keyOf(body)];
    Data detail =
        Data::map({{"k", body["k"]}, {"x", body["x"]}, {"y", body["y"]}, {"tp", cell["tp"].whole()}});
    if (cell["detail"])
        for (const auto& [name, part] : cell["detail"].entries()) detail.set(name, part);
    else if (cell)
        detail.set("mapCityDetail",
                   Data::map({{"uid", cell["uid"]}, {"name", cell["uN"]}, {"lv", cell["lv"]}}));
    caller.push("Ack_Map_Mesh_Detailed_Data_Recv", detail);
}
const Command detail("Req_Map_Mesh_Detailed_Data", tellDetail);
const Command otherDetail("Map_Mesh_Detailed_Data", tellDetail);

// --- The castle moves

void move(Caller& caller, std::int64_t x, std::int64_t y, const std::string& item) {
    Data& state = caller.account->state;
    if (cells(caller).has(text::of(x, ",", y)) || !spendAtGate(caller, item))
        return caller.push("ACK_ERROR_CODE", Data::map({{"code", 3}, {"msg", " no room"}}));
    Data old = castle(caller);
    old.set("tp", 0);
    caller.push("Ack_Synchronize_Map_Data_Recv", Data::map({{"mapCellData", old}}));
    state.set("x", x);
    state.set("y", y);
    caller.push("Ack_Castle_Point", Data::map({{"mapCellData", castle(caller)}}));
    caller.push("Ack_Synchronize_Map_Data_Recv", Data::map({{"mapCellData", castle(caller)}}));
}
const Command moveThere("Req_Castle_Transfer_To_Designated_Point", [](Caller& caller, const Data& body) {
    move(caller, body["x"].whole(), body["y"].whole(), body["itemId"].text());
});
const Command moveAnywhere("Req_Castle_Transfer_To_Rand_Point", [](Caller& caller, const Data& body) {
    const auto shift = 2 * (1 + static_cast<std::int64_t>(caller.now) % 50);
    move(caller, caller.account->state["x"].whole() + shift, caller.account->state["y"].whole() + shift,
         body["itemId"].text());
});

// --- The player's marches

void tellMarch(Caller& caller, const Data& march) {
    caller.push("Ack_March_Queue_Data", Data::map({{"marchQueueInfo", march.clone()}}));
    if (march["marchTo"].whole() == End) marches(caller).set(march["marchId"].text(), {});
}

/// Counts the march's soldiers as away (`way` 1) or as at home again (-1), and pushes their stock.
void countAway(Caller& caller, const Data& march, int way) {
    Data changed = Data::list();
    for (const Data& kind : march["formation"]["soldier"].values()) {
        Data stock = caller.account->state["soldier_list"][kind["k"].text()];
        if (!stock) continue;
        stock.set("march", std::max<std::int64_t>(0, stock["march"].whole() + way * kind["v"].whole()));
        changed.append(Data::map(
            {{"id", kind["k"]}, {"sum", stock["sum"]}, {"hurt", stock["hurt"]}, {"march", stock["march"]}}));
    }
    if (changed.size() == 0) return;
    caller.push("Ack_Synchro_Self_Soldier_Num",
                Data::map({{"soldier", changed}, {"title", caller.account->state["lord"]["titleId"]}}));
}

const Chore homecoming([](Caller& caller) {
    for (Data& march : marches(caller).values()) {
        if (march["marchTo"].whole() != Back || march["eTime"].number() > caller.now) continue;
        march.set("marchTo", int(End));
        countAway(caller, march, -1);
        tellMarch(caller, march);
    }
});

const Command launch("Req_March", [](Caller& caller, const Data& body) {
    const Data& state = caller.account->state;
    const double now = std::floor(caller.now);
    const std::string id = text::of("m", static_cast<std::int64_t>(now), "_", marches(caller).size());
    const Data march = Data::map({{"marchId", id},
                                  {"marchTp", body["tp"]},
                                  {"mapTp", cells(caller)[keyOf(body)]["tp"].whole()},
                                  {"marchTo", int(Go)},
                                  {"sTime", now},
                                  {"eTime", now + marchSeconds},
                                  {"startPosX", state["x"]},
                                  {"startPosY", state["y"]},
                                  {"endPosX", body["x"]},
                                  {"endPosY", body["y"]},
                                  {"kid", state["k"]},
                                  {"formation", body["formation"]}});
    marches(caller).set(id, march);
    countAway(caller, march, 1);
    tellMarch(caller, march);
});

const Command hurry("Req_March_Accelerate", [](Caller& caller, const Data& body) {
    Data march = marches(caller)[body["mId"].text()];
    const std::string item = body["itemId"].text();
    if (!march || kindOf(caller, item) != ItemKind::MarchSpeedUp || !spendAtGate(caller, item)) return;
    march.set("eTime", std::max(std::floor(caller.now), march["eTime"].number() - firstEffect(caller, item)));
    tellMarch(caller, march);
});

void turnBack(Caller& caller, Data march) {
    const double now = std::floor(caller.now);
    march.set("marchTo", int(Back));
    march.set("sTime", now);
    march.set("eTime", now + marchSeconds);
    tellMarch(caller, march);
}
const Command recall("Req_March_Recall", [](Caller& caller, const Data& body) {
    const Data march = marches(caller)[body["mId"].text()];
    const std::string item = body["itemId"].text();
    if (march && kindOf(caller, item) == ItemKind::MarchRecall && spendAtGate(caller, item))
        turnBack(caller, march);
});

/// From where an army stays.
void goHome(Caller& caller, const Data& body) {
    for (const Data& march : marches(caller).values())
        if (march["endPosX"].text() == body["x"].text() && march["endPosY"].text() == body["y"].text())
            turnBack(caller, march);
}
const Command homeFromField("Req_GoBack_Collect_Res", goHome);
const Command homeFromWonder("Req_GoBack_Stationed", goHome);
const Command homeFromFriend("Req_GoBack_Reinforce", goHome);
const Command homeFromCamp("Req_GoBack_Camp", goHome);

const Command reinforcements("Req_Get_GuildMember_Reinforce_DATA", [](Caller& caller, const Data&) {
    caller.push("Ack_Reinforce_DATA", Data::map({{"now", 0}, {"max", 5000}}));
});

// --- Rallies, by their ids

Data rallies(Caller& caller) { return shared(caller)["rallies"]; }

void tellRallies(Caller& caller, const Data&) {
    caller.push("Ack_Mass_View_Data",
                Data::map({{"massList", Data::list(rallies(caller).clone().values())}}));
}
const Command list("Req_Mass_List_DATA", tellRallies);
const Command cancel("Req_Mass_Cancle_By_Publisger", [](Caller& caller, const Data& body) {
    rallies(caller).set(body["massId"].text(), {});
    caller.push("Ack_Mass_Cancle",
                Data::map({{"massId", body["massId"]}, {"uid", caller.account->state["uid"]}}));
});
const Command sendHome("Req_Publisher_Repatriate", [](Caller& caller, const Data& body) {
    Data left = Data::list();
    const Data rally = rallies(caller)[body["massId"].text()];
    if (!rally) return;
    for (const Data& lord : rally["participant"].values())
        if (lord["uid"].text() != body["uid"].text()) left.append(lord);
    Data(rally).set("participant", left);
    caller.push("Ack_Publisher_Repatriate", body.clone());
});

}  // namespace

void tellMarches(Caller& caller) {
    caller.push("Ack_March_Queue_List_Data",
                Data::map({{"marchQueueInfo", Data::list(marches(caller).clone().values())}}));
}

}  // namespace localserver
