// Surprise boxes. The player's own lie in his account, those of the fixed lords in the shared state, where a
// box whose time is over is replaced by a new one.

#include "base/Text.h"
#include "localserver/campaign/Campaign.h"
#include "localserver/lord/Lord.h"
#include "localserver/state/Chance.h"
#include "localserver/state/Goods.h"
#include "localserver/state/Records.h"
#include "localserver/state/StartData.h"

#include <algorithm>
#include <cmath>

namespace localserver {

namespace {

Data ruleOf(Caller& caller) { return caller.world.tables.rows("mysterybox_rule"); }

/// "mine" has his boxes; `buy_num` and `helped_num` count for the day.
Data areaOf(const Caller& caller) {
    Data area = mapAt(mapAt(caller.account->state, "more"), "surpriseBoxes");
    if (isNewDay(caller, area))
        for (const char* count : {"buy_num", "helped_num"}) area.set(count, 0);
    mapAt(area, "mine");
    return area;
}

std::int64_t endOfNewBox(Caller& caller) {
    return static_cast<std::int64_t>(caller.now) + ruleOf(caller)["auto_open_time"].whole();
}

bool isOver(const Caller& caller, const Data& box) { return box["end_time"].number() <= caller.now; }

/// The key of the own box of that end, which is its name in requests; empty when there is none.
std::string keyOfOwn(const Data& area, std::int64_t end) {
    for (const auto& [key, box] : area["mine"].entries())
        if (box["end_time"].whole() == end) return key;
    return "";
}

bool hasHelped(const Caller& caller, const Data& box) {
    const std::string uid = caller.account->state["lord"]["uid"].text();
    return std::ranges::any_of(box["uid"].values(),
                               [&](const Data& helper) { return helper["uid"].text() == uid; });
}

/// By their owners' uids.
Data boxesOfOthers(Caller& caller) {
    const Data owners = shared(caller)["surpriseBoxes"];
    for (const Data& boxes : owners.values()) {
        for (Data box : boxes.values()) {
            if (!isOver(caller, box)) continue;
            box.set("end_time", endOfNewBox(caller));
            box.set("num", 0);
            box.set("uid", Data::list());
        }
    }
    return owners;
}

/// The player's own, with his name and portrait as they are now.
Data ownBoxes(const Caller& caller) {
    const Data lord = caller.account->state["lord"];
    Data own = Data::list();
    for (const Data& box : areaOf(caller)["mine"].values()) {
        Data told = box.clone();
        for (const char* field : {"name", "head"}) told.set(field, lord[field]);
        own.append(told);
    }
    return own;
}

/// Those with which the player can still help, and their owners' portraits.
Data boxesToHelp(Caller& caller) {
    Data owners = Data::map();
    for (const auto& [uid, boxes] : boxesOfOthers(caller).entries()) {
        Data open = Data::list();
        for (const Data& box : boxes.values()) {
            if (hasHelped(caller, box)) continue;
            Data told = box.clone();
            told.set("head", lordRecordOf(caller, uid)["head"]);
            open.append(told);
        }
        owners.set(uid, open);
    }
    return owners;
}

/// So many times what a box of its kind holds.
Data contentOf(Caller& caller, const Data& box, double times) {
    Data content = Data::map();
    for (const auto& [item, count] :
         caller.world.tables.row("mysterybox_reward", box["box_id"].text())["reward"].entries())
        content.set(item, std::floor(count.number() * times));
    return content;
}

/// Takes an own box out of the account and gives what it holds, with what its helpers have added.
Data open(Caller& caller, Goods& goods, const Data& box) {
    const Data content =
        contentOf(caller, box, 1 + box["num"].number() * ruleOf(caller)["help_addition"].number());
    goods.addAll(content);
    const Data area = areaOf(caller);
    area["mine"].set(keyOfOwn(area, box["end_time"].whole()), {});
    return content;
}

const Action view("FeedAction.viewSurpriseBox", [](Caller& caller, const Data&) -> Answer {
    const Data area = areaOf(caller);
    Goods goods(caller);
    for (const Data& box : area["mine"].values())
        if (isOver(caller, box)) open(caller, goods, box);
    return goods.answer(Data::map({{"mine", ownBoxes(caller)},
                                   {"box", boxesToHelp(caller)},
                                   {"buy_num", area["buy_num"]},
                                   {"helped_num", area["helped_num"]}}));
});

const Action get("FeedAction.getSurpriseBox", [](Caller& caller, const Data& fields) -> Answer {
    const Data box = ownSurpriseBox(caller, fields["index"].whole());
    if (!box) return Answer::refusal("M_box_gone");
    Goods goods(caller);
    const Data content = open(caller, goods, box);
    return goods.answerWithMoney(Data::map({{"item_list", content}}));
});

/// A helper gets a share of the content for himself.
const Action help("FeedAction.helpSurpriseBox", [](Caller& caller, const Data& fields) -> Answer {
    const Data rule = ruleOf(caller), lord = caller.account->state["lord"];
    Data area = areaOf(caller), box;
    if (fields["fid_w"].text() == lord["uid"].text()) return notAllowed();
    for (const Data& candidate : boxesOfOthers(caller)[fields["fid_w"].text()].values())
        if (candidate["end_time"].whole() == fields["index"].whole()) box = candidate;
    if (!box) return Answer::refusal("M_box_gone");
    if (hasHelped(caller, box)) return Answer::refusal("M_box_helped");
    if (box["num"].whole() >= rule["help_people_limit"].whole()) return Answer::refusal("M_box_tips5");
    if (area["helped_num"].whole() >= rule["free_help_time"].whole() + area["buy_num"].whole())
        return Answer::refusal("M_box_noHelps");

    area.set("helped_num", area["helped_num"].whole() + 1);
    box.set("num", box["num"].whole() + 1);
    box["uid"].append(Data::map({{"uid", lord["uid"]}, {"name", lord["name"]}, {"head", lord["head"]}}));
    Goods goods(caller);
    goods.addAll(contentOf(caller, box, rule["help_get_reward"].number()));
    return goods.answer();
});

const Action buyHelp("FeedAction.buySurpriseHelp", [](Caller& caller, const Data&) -> Answer {
    const Data rule = ruleOf(caller);
    Data area = areaOf(caller);
    const std::int64_t bought = area["buy_num"].whole();
    if (bought >= rule["help_time_limit"].whole() - rule["free_help_time"].whole())
        return Answer::refusal("M_box_tips19");
    Goods goods(caller);
    if (!goods.pay(Data::map({{"D", rule["buy_help_a"].whole() + bought * rule["buy_help_b"].whole()}})))
        return tooPoor();
    area.set("buy_num", bought + 1);
    return goods.answer(Data::map({{"buy_num", bought + 1}}));
});

std::int64_t drawKind(Caller& caller) {
    constexpr double draws = 1e6;
    const double draw = std::floor(chance(caller) * draws) + 1;
    for (const auto& [kind, row] : caller.world.tables.rows("mysterybox_reward").entries())
        if (row["r1"].number() <= draw && draw <= row["r2"].number()) return Data(kind).whole();
    return 1;
}

}  // namespace

Data ownSurpriseBox(const Caller& caller, std::int64_t end) {
    const Data area = areaOf(caller);
    return area["mine"][keyOfOwn(area, end)];
}

/// A box whose time is over takes no room: it is opened when the player next asks for his boxes.
Data findSurpriseBox(Caller& caller, std::int64_t battles) {
    const Data rule = ruleOf(caller), lord = caller.account->state["lord"];
    const Data area = areaOf(caller);
    Data mine = area["mine"];
    const auto closed =
        std::ranges::count_if(mine.values(), [&](const Data& box) { return !isOver(caller, box); });
    if (lord["lv"].whole() < rule["open_lv"].whole() || closed >= rule["get_box_limit"].whole() ||
        chance(caller) < std::pow(1 - rule["get_box_odds"].number(), double(battles)))
        return false;

    std::int64_t end = endOfNewBox(caller);
    while (!keyOfOwn(area, end).empty()) ++end;
    const Data box = Data::map({{"end_time", end},
                                {"box_id", drawKind(caller)},
                                {"num", 0},
                                {"name", lord["name"]},
                                {"uid", Data::list()}});
    mine.set(text::of(end), box);
    return box.clone();
}

}  // namespace localserver
