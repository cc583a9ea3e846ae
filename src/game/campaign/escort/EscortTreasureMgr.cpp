/*
 * Sends the escort's eight requests and keeps the two overviews last granted by the server. Every
 * method goes through one `send` template, which lets the method update the stored overview and
 * then hands message and answer to the caller. Screens learn of stored changes by signals; the
 * other answers reach the caller alone.
 */
#include "game/campaign/escort/EscortTreasureMgr.h"

#include "net/http/GameNetwork.h"

template <>
Fields<EscortViewInfo> fieldsOf() {
    using Info = EscortViewInfo;
    return {{"host", &Info::host},
            {"port", &Info::port},
            {"escort_num", &Info::escort_num},
            {"rob_num", &Info::rob_num},
            {"rob_next_time", &Info::rob_next_time},
            {"fn", &Info::fn},
            {"last_time", &Info::last_time}};
}

template <>
Fields<EscortCompanion> fieldsOf() {
    using User = EscortCompanion;
    return {{"uid_w", &User::uid_w},
            {"img", &User::img},
            {"head", &User::head},
            {"lv", &User::lv},
            {"sword", &User::sword}};
}

template <>
Fields<EscortBoxInfo> fieldsOf() {
    using Info = EscortBoxInfo;
    return {{"escort_gold", &Info::escort_gold},
            {"escort_num", &Info::escort_num},
            {"last_time", &Info::last_time},
            {"box_id", &Info::box_id},
            {"online_user", &Info::online_user}};
}

namespace {

const ModuleRow<EscortTreasureMgr> row{29, "escortTreasureMgr", "app.Mgr.EscortTreasureMgr"};

// Named arrays, because a string literal cannot be a template argument while an array with static
// storage can.
constexpr char view[] = "EscortAction.view", escortView[] = "EscortAction.escortView",
               refresh[] = "EscortAction.refreshBox", buy[] = "EscortAction.buyBox",
               buyGold[] = "EscortAction.buyEscortGold", invite[] = "EscortAction.inviteUser",
               robView[] = "EscortAction.robView", clearWait[] = "EscortAction.clearTime";

// Gives each action name a request type of its own. The answer stays plain `Data`, so each method
// reads from it what it needs.
template <const char* name>
struct EscortAction {
    static constexpr auto action = name;
    Data given;
    Data fields() const { return given; }
    using Answer = Data;
};

/// `take` gets only what was granted.
template <const char* name>
void send(Data fields, const EscortTreasureMgr::Answered& answered,
          const std::function<void(const Data& info)>& take = {}) {
    // `take` runs first, so the caller's callback already finds the stored overview up to date. A
    // refusal skips `take` but still reaches the caller.
    const auto arrived = [answered, take](const Reply<EscortAction<name>>& reply) {
        if (reply && take) take(reply.answer);
        answered(reply.msg, reply.answer);
    };
    // The comparison is one of addresses, which suffices as each name is a single array. It is
    // false for `view` alone, so that request goes out with `mask` off and the others with it on.
    gNetwork->request(gEscortTreasureMgr->scope(), EscortAction<name>{std::move(fields)}, arrived,
                      {.mask = name != view});
}

}  // namespace

// Raises no signal. Until an overview is fetched again, answers that would merely amend it are not
// stored.
void EscortTreasureMgr::clearTempData() {
    viewInfo_.reset();
    escortViewInfo_.reset();
}

void EscortTreasureMgr::getViewInfo(Answered answered) {
    send<view>(Data::map(), answered, [this](const Data& info) {
        viewInfo_ = readServerRecord<EscortViewInfo>(info);
        viewFetched();
    });
}

void EscortTreasureMgr::getEscortViewInfo(Answered answered) {
    send<escortView>(Data::map(), answered, [this](const Data& info) {
        escortViewInfo_ = readServerRecord<EscortBoxInfo>(info);
        boxChanged();
    });
}

void EscortTreasureMgr::refreshBox(Answered answered) {
    send<refresh>(Data::map(), answered, [this](const Data& info) {
        // Set before `takeGold`, whose `boxChanged` then announces the new box and the gold
        // together.
        if (escortViewInfo_) escortViewInfo_->box_id = int(info["box_id"].whole());
        takeGold(info);
    });
}

void EscortTreasureMgr::buyBox(Answered answered, int box_id) {
    // Nothing is stored here: neither the box nor the gold in `escortViewInfo` changes by this
    // answer.
    send<buy>(Data::map({{"box_id", box_id}}), answered);
}

void EscortTreasureMgr::buyEscortGold(Answered answered, int num) {
    send<buyGold>(Data::map({{"num", num}}), answered, [this](const Data& info) { takeGold(info); });
}

// Takes the amount as the server states it instead of reckoning it, so an amount of 500 replaces
// whatever stood there. Without a fetched overview there is nothing to amend, and no signal is
// raised.
void EscortTreasureMgr::takeGold(const Data& info) {
    if (!escortViewInfo_) return;
    escortViewInfo_->escort_gold = int(info["escort_gold"].whole());
    boxChanged();
}

void EscortTreasureMgr::inviteUser(Answered answered, const std::string& uid_w) {
    send<invite>(Data::map({{"uid_w", uid_w}}), answered);
}

void EscortTreasureMgr::getRobViewInfo(Answered answered, const std::string& uid_w) {
    send<robView>(Data::map({{"uid_w", uid_w}}), answered);
}

void EscortTreasureMgr::clearTime(Answered answered) {
    // The answer's content is not read: being granted is enough to set the wait to 0. The signal
    // is `waitCleared`, not `viewFetched`, as the rest of the overview is unchanged.
    send<clearWait>(Data::map(), answered, [this](const Data&) {
        if (!viewInfo_) return;
        viewInfo_->rob_next_time = 0;
        waitCleared();
    });
}
