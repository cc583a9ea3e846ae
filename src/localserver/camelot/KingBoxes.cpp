/*
 * Lets a player grab, abandon and open the boxes of the present window, all kept in the account's
 * own area. Each request goes through boxesOf, which strews new boxes when a window is first
 * looked at and hands out the stored map itself, so changes to a box last. A box must be grabbed
 * before it can be received, and it opens once it is full or its time has passed. Before a login
 * the windows that are over are replaced and the daily count is reset.
 */
#include "localserver/camelot/KingBoxes.h"

#include "base/Text.h"
#include "localserver/login/LoginPart.h"
#include "localserver/state/Goods.h"
#include "localserver/state/Records.h"
#include "localserver/state/StartData.h"

#include <algorithm>

namespace localserver {

namespace {

Data ownArea(const Caller& caller) { return more(caller, "kingBoxes"); }

/// Nothing between the windows.
Data presentWindow(const Caller& caller) {
    // The start belongs to the window and the end does not, so of two windows that touch only one
    // is present.
    for (const Data& window : caller.account->state["king_box_time"].values())
        if (window["start"].number() <= caller.now && caller.now < window["end"].number()) return window;
    return {};
}

/// Some of them have been grabbed by other lords already.
Data strewBoxes(Data area) {
    constexpr int grabbedByOthers[] = {0, 0, 2, 1, 5};  // by type
    constexpr std::int64_t first = 101;
    Data boxes = Data::map();
    std::int64_t id = area["next"].whole(first);
    // Types run from 1 to 4 with 0, 2, 1 and 5 grabs; index 0 is unused. The first window gets the
    // ids 101 to 104, and 105 is kept as the next, so an id from an earlier window never names a
    // new box.
    for (int type = 1; type < std::ssize(grabbedByOthers); ++type, ++id)
        boxes.set(text::of(id), Data::map({{"type", type}, {"pid", id}, {"num", grabbedByOthers[type]}}));
    area.set("next", id);
    return boxes;
}

/// By their ids. One that the player has grabbed has an `end_time`.
Data boxesOf(Caller& caller) {
    const Data window = presentWindow(caller);
    if (!window) return Data::map();
    Data area = ownArea(caller);
    // The start of the window tells which one the boxes belong to. Boxes left from an earlier
    // window, grabbed or not, are replaced here.
    if (area["window"] != window["start"]) {
        area.set("window", window["start"]);
        area.set("boxes", strewBoxes(area));
    }
    return area["boxes"];
}

Data rowOf(Caller& caller, const Data& box) {
    return caller.world.tables.row("camelot_gift", box["type"].text());
}

bool isFull(Caller& caller, const Data& box) {
    // `num` counts the grabs of others and the player's own.
    return box["num"].whole() >= rowOf(caller, box)["limit"].whole();
}

void changeNum(Caller& caller, Data box, int change) {
    box.set("num", box["num"].whole() + change);
    // Pushed besides the answer, with the number after the change.
    caller.push("KING_BOX_STATUS", Data::map({{"bid", box["pid"]}, {"num", box["num"]}, {"del", 0}}));
}

const Action view("FeedAction.kingBoxView", [](Caller& caller, const Data&) -> Answer {
    Data list = Data::map();
    for (const auto& [id, box] : boxesOf(caller).entries())
        list.set(id, Data::map({{"type", box["type"]}, {"pid", box["pid"]}, {"num", box["num"]}}));
    return Data::map({{"box", list}});
});

const Action grab("FeedAction.pickUp", [](Caller& caller, const Data& fields) -> Answer {
    Data box = boxesOf(caller)[fields["bid"].text()];
    if (!box) return notAllowed();
    // Grabbing a box again changes nothing and repeats the first answer, so its time does not
    // start anew and the player is counted once.
    if (!box.has("end_time")) {
        if (isFull(caller, box)) return notAllowed();
        box.set("end_time", caller.now + rowOf(caller, box)["open_time"].number());
        changeNum(caller, box, 1);
    }
    return Data::map({{"bid", box["pid"]}, {"num", box["num"]}, {"end_time", box["end_time"]}});
});

const Action abandon("FeedAction.abandBox", [](Caller& caller, const Data& fields) -> Answer {
    Data box = boxesOf(caller)[fields["bid"].text()];
    // A box that is unknown or was not grabbed is left alone, so the count falls only by what the
    // player added. The request is answered all the same.
    if (box.has("end_time")) {
        box.set("end_time", {});
        changeNum(caller, box, -1);
    }
    return Data::map({{"bid", fields["bid"]}});
});

/// Every stage that is reached counts.
const Action receive("FeedAction.getBox", [](Caller& caller, const Data& fields) -> Answer {
    Data boxes = boxesOf(caller), state = caller.account->state;
    const Data box = boxes[fields["bid"].text()];
    if (!box) return notAllowed();
    if (!box.has("end_time")) return Answer::refusal("kingGift_notGrabbed");
    // A full box opens at once; any other waits for its `end_time`.
    if (!isFull(caller, box) && box["end_time"].number() > caller.now)
        return Answer::refusal("kingGift_notOpen");
    const std::int64_t most = caller.world.tables.rows("camelot_gift_rule")["get_num_limit"].whole();
    // On a new day the stored count is that of an earlier day and does not matter; it is
    // overwritten below.
    const std::int64_t received = isNewDay(caller, ownArea(caller)) ? 0 : state["king_box_get"].whole();
    if (received >= most) return Answer::refusal("kingGift_enough");

    Data rewards = Data::map();
    for (const auto& [players, reward] : rowOf(caller, box)["reward"].entries()) {
        // The keys are numbers of players. With stages at 1, 3 and 5 and a `num` of 3, the first
        // two are added up and the third is skipped.
        if (text::toWhole(players).value_or(0) > box["num"].whole()) continue;
        for (const auto& [code, count] : reward.entries())
            rewards.set(code, rewards[code].whole() + count.whole());
    }
    Goods goods(caller);
    goods.addAll(rewards);
    // The box goes away, so it cannot be received twice in this window.
    boxes.set(fields["bid"].text(), {});
    state.set("king_box_get", received + 1);
    return goods.answerWithMoney(Data::map({{"reward_list", rewards}}));
});

/// When all windows of the account are over, it gets new ones; on a new day it may receive boxes again.
void renewWindows(Caller& caller) {
    Data state = caller.account->state;
    const std::vector<Data> windows = state["king_box_time"].values();
    // Without this, all_of would be true for an empty list, and an account that has no windows
    // would be given some.
    if (windows.empty()) return;
    if (isNewDay(caller, ownArea(caller))) state.set("king_box_get", 0);
    if (std::ranges::all_of(windows,
                            [&](const Data& window) { return window["end"].number() <= caller.now; }))
        state.set("king_box_time", ownStartOf(caller.world, *caller.account, caller.now)["king_box_time"]);
}
const CatchUp beforeLogin{CatchUpOrder::KingBoxes, renewWindows};

}  // namespace

Data sharedKingBox(Caller& caller, const Data& pid) {
    // Outside the windows there are no boxes, so nothing is shared then.
    const Data box = boxesOf(caller)[pid.text()];
    if (!box) return {};
    return Data::map({{"bType", box["type"]},
                      {"curNum", box["num"]},
                      {"limit", rowOf(caller, box)["limit"]},
                      {"pid", box["pid"]}});
}

}  // namespace localserver
