/*
 * Keeps the king's boxes that the player can see, and carries his actions on them to the server.
 * The whole set comes from `updateBoxStatus`; after that, replies and pushes change or remove
 * single boxes in `boxes_`. What alters the set also calls `changed`, so that listeners can draw
 * it again. The request types at the top describe what is sent and how an answer is read; the
 * methods below decide what an answer does to the set.
 */
#include "game/camelot/KingGiftMgr.h"

#include "base/Json.h"
#include "base/Log.h"
#include "core/ServerClock.h"
#include "core/Timer.h"
#include "core/language/LangManager.h"
#include "core/messages/GlobalEvent.h"
#include "core/player/NewDay.h"
#include "core/tables/ItemTable.h"
#include "game/camelot/KingGiftTables.h"
#include "game/chat/older/OlderChatRecords.h"
#include "game/items/UserItemMgr.h"
#include "net/http/GameNetwork.h"
#include "net/side/SocketBase.h"
#include "ui/prompts/Prompts.h"
#include "ui/rewards/RewardMessages.h"

template <>
Fields<KingGiftBox> fieldsOf() {
    return {{"type", &KingGiftBox::type}, {"pid", &KingGiftBox::pid}, {"num", &KingGiftBox::num}};
}

namespace {

const ModuleRow<KingGiftMgr> row{28, "kingGiftMgr", "app.Mgr.kingGiftMgr", AtLogin::Yes};

// Serves both as the content of the chat message and as the key inside its link.
constexpr const char* sharedText = "kingGift_Notice_tips1";

Data idOf(std::int64_t bid) { return Data::map({{"bid", bid}}); }

struct ViewKingBoxes {
    static constexpr auto action = "FeedAction.kingBoxView";
    using Answer = std::optional<KingGiftMgr::Boxes>;
    static Answer read(const Data& info) {
        // No `box` at all gives an empty optional, and the known boxes stay. A `box` without
        // entries gives an empty map, which clears them.
        if (!info.has("box")) return {};
        KingGiftMgr::Boxes boxes;
        for (const auto& [id, record] : info["box"].entries()) {
            const auto box = readServerEntry<KingGiftBox>(record);
            if (!box) continue;
            const auto bid = text::toWhole(id);
            // Only types in the gift table get in. Sharing a box relies on this, as it reads the
            // limit from the row of its type.
            if (bid && camelot_gift.find(std::to_string(box->type)))
                boxes[*bid] = *box;
            else
                log::warn("a king's box ", id, " of the unknown type ", box->type);
        }
        return boxes;
    }
};

struct GrabKingBox {
    static constexpr auto action = "FeedAction.pickUp";
    std::int64_t bid = 0;
    Data fields() const { return idOf(bid); }
    using Answer = Data;
};

struct GetKingBox {
    static constexpr auto action = "FeedAction.getBox";
    std::int64_t bid = 0;
    Data fields() const { return idOf(bid); }
    using Answer = Data;
    // Callers get only the rewards, as counts by item code.
    static Answer read(const Data& info) { return info["reward_list"]; }
};

struct AbandonKingBox {
    static constexpr auto action = "FeedAction.abandBox";
    std::int64_t bid = 0;
    Data fields() const { return idOf(bid); }
    struct Answer {};
};

struct ShareKingBox {
    static constexpr auto action = "ChatAction.sendContent";
    KingGiftBox box;
    int channel = 0;
    Data fields() const {
        // The link travels as JSON text within the message. It holds the number of the moment of
        // sharing, which later changes to the box don't reach.
        const Data link = Data::map({{"key", sharedText},
                                     {"pid", box.pid},
                                     {"bType", box.type},
                                     {"curNum", box.num},
                                     {"limit", camelot_gift[box.type].limit},
                                     {"type", SYSTEM_MSG_TYPE::GRAB_SHARE_GIFT}});
        return Data::map({{"data", writeJson(link)}, {"type", channel}, {"content", sharedText}});
    }
    struct Answer {};
};

}  // namespace

void KingGiftMgr::onLogin(const LoginData&, Done) {
    awaitWindows();
    gSocketClient->addEventListener(scope(), SOCKET_STP{"KING_BOX_STATUS"},
                                    [this](const Data& push) { onStatus(push); });
    gEvent->addTaskListener<NewDay>(scope(), [this](const auto&) {
        // The count of boxes taken is per day; `receive` raises it.
        gUser->getModuleData("actorInfo").set("king_box_get", 0);
        changed();
    });
}

/// The boxes lie about in two windows of the day. One that is still ahead is waited for.
void KingGiftMgr::awaitWindows() {
    const double now = getServerTime();
    for (const auto& [name, window] : gUser->getModuleData("actorInfo")["king_box_time"].entries()) {
        const double start = window["start"].number(), end = window["end"].number();
        // Asks again one second after the window has opened: at 1000, with a start at 1600, the
        // timer counts 601 s. Its name contains that of the window, so that several windows can be
        // waited for.
        if (now < start)
            gTimer->start("DELAY_TIMER_" + name, {.count = start - now + 1, .endsAtZero = true}, scope(),
                          [this](const Timer::Tick& tick) {
                              if (tick.counts <= 0) updateBoxStatus();
                          });
        updateBoxStatus();
        if (start < now && now < end) updateBoxStatus();
    }
}

// The pointer leads into `boxes_`. Don't keep it: a new list, a received box or a push can remove
// what it points to.
const KingGiftBox* KingGiftMgr::getBoxData(std::int64_t bid) const {
    const auto found = boxes_.find(bid);
    return found == boxes_.end() ? nullptr : &found->second;
}

void KingGiftMgr::take(Boxes boxes) {
    boxes_ = std::move(boxes);
    changed();
}

// Goes through `take`, so that listeners hear of the emptying too.
void KingGiftMgr::clearBoxInfo() { take({}); }

// --- Actions

void KingGiftMgr::updateBoxStatus() {
    const auto update = [this](const Reply<ViewKingBoxes>& reply) {
        // A failed request or an answer without boxes leaves the old set as it is.
        if (reply && reply.answer) take(*reply.answer);
    };
    gNetwork->request(scope(), ViewKingBoxes{}, update, {.mask = false});
}

void KingGiftMgr::picnUpBoxMsg(std::int64_t bid, Scoped<> done) {
    gNetwork->request(scope(), GrabKingBox{bid}, [this, done](const Reply<GrabKingBox>& reply) {
        if (!reply) return;
        // Looked up again when the answer arrives, since the box may have gone in the meantime.
        // `done` is called even then, but not after a refusal.
        const auto box = boxes_.find(reply.answer["bid"].whole());
        if (box != boxes_.end()) {
            box->second.num = static_cast<int>(reply.answer["num"].whole());
            box->second.end_time = reply.answer["end_time"].asNumber();
            changed();
        }
        done();
    });
}

void KingGiftMgr::getBoxMsg(std::int64_t bid, Scoped<const std::string&> answered) {
    gNetwork->request(scope(), GetKingBox{bid}, [this, bid, answered](const Reply<GetKingBox>& reply) {
        // The box is booked and removed before the caller is told, so he already finds the new
        // state. He gets the message after a refusal too.
        if (reply) receive(bid, reply.answer);
        answered(reply.msg);
    });
}

/// Currencies have come with the answer; the items are booked here.
void KingGiftMgr::receive(std::int64_t bid, const Data& rewards) {
    openView(GainReward{rewards});
    for (const auto& [code, count] : rewards.entries())
        if (!item::isCurrency(code)) gItemMgr->addItem(code, count.number());
    Data actor = gUser->getModuleData("actorInfo");
    actor.set("king_box_get", actor["king_box_get"].whole() + 1);
    // Erasing by id does nothing if a push has already removed the box.
    boxes_.erase(bid);
    changed();
}

void KingGiftMgr::abandonGift(std::int64_t bid) {
    // Success changes nothing here: the box stays in `boxes_` until a push with `del` 1 or a list
    // without it arrives.
    gNetwork->request(scope(), AbandonKingBox{bid}, [](const Reply<AbandonKingBox>& reply) {
        if (!reply) showMsg(_T(reply.msg));
    });
}

void KingGiftMgr::sendMsg(const KingGiftBox& box, int channel, Scoped<const std::string&> answered) {
    // The outcome isn't judged here; the caller gets the server's message either way.
    gNetwork->request(scope(), ShareKingBox{box, channel},
                      [answered](const Reply<ShareKingBox>& reply) { answered(reply.msg); });
}

// --- Pushes

void KingGiftMgr::onStatus(const Data& push) {
    const auto box = boxes_.find(push["bid"].whole());
    // Pushes about boxes that aren't known here are dropped without a call of `changed`; they
    // never add one.
    if (box == boxes_.end()) return;
    if (push["del"].whole() == 1)
        boxes_.erase(box);
    else
        box->second.num = static_cast<int>(push["num"].whole());
    changed();
}
