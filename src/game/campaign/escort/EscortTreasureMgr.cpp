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

enum EscortTreasureMgr::Request : int {
    View,
    EscortView,
    RefreshBox,
    BuyBox,
    BuyEscortGold,
    InviteUser,
    RobView,
    ClearTime,
    Escort,
    AgreeInvite
};

namespace {

const ModuleRow<EscortTreasureMgr> row{29, "escortTreasureMgr", "app.Mgr.EscortTreasureMgr"};

/// In the order of `Request`. Nobody sends the last two.
constexpr const char* actions[] = {"EscortAction.view",          "EscortAction.escortView",
                                   "EscortAction.refreshBox",    "EscortAction.buyBox",
                                   "EscortAction.buyEscortGold", "EscortAction.inviteUser",
                                   "EscortAction.robView",       "EscortAction.clearTime",
                                   "EscortAction.escort",        "EscortAction.agreeInvite"};

template <int request>
struct EscortAction {
    static constexpr auto action = actions[request];
    Data given;
    Data fields() const { return given ? given : Data::map(); }
    using Answer = Data;
};

}  // namespace

template <EscortTreasureMgr::Request request>
void EscortTreasureMgr::send(Data fields, Answered answered, std::function<void(const Data&)> take) {
    const auto arrived = [answered, take](const Reply<EscortAction<request>>& reply) {
        if (reply && take) take(reply.answer ? reply.answer : Data::map());
        answered(reply.msg, reply.answer);
    };
    gNetwork->request(scope(), EscortAction<request>{fields}, arrived, {.mask = request != View});
}

void EscortTreasureMgr::clearTempData() {
    viewInfo_.reset();
    escortViewInfo_.reset();
}

void EscortTreasureMgr::getViewInfo(Answered answered) {
    send<View>({}, answered, [this](const Data& info) {
        viewInfo_ = readServerRecord<EscortViewInfo>(info);
        viewFetched();
    });
}

void EscortTreasureMgr::getEscortViewInfo(Answered answered) {
    send<EscortView>({}, answered, [this](const Data& info) {
        escortViewInfo_ = readServerRecord<EscortBoxInfo>(info);
        boxChanged();
    });
}

void EscortTreasureMgr::refreshBox(Answered answered) {
    send<RefreshBox>({}, answered, [this](const Data& info) {
        if (!escortViewInfo_) return;
        escortViewInfo_->box_id = int(info["box_id"].whole());
        escortViewInfo_->escort_gold = int(info["escort_gold"].whole());
        boxChanged();
    });
}

void EscortTreasureMgr::buyBox(Answered answered, int box_id) {
    send<BuyBox>(Data::map({{"box_id", box_id}}), answered);
}

void EscortTreasureMgr::buyEscortGold(Answered answered, int num) {
    send<BuyEscortGold>(Data::map({{"num", num}}), answered, [this](const Data& info) {
        if (!escortViewInfo_) return;
        escortViewInfo_->escort_gold = int(info["escort_gold"].whole());
        boxChanged();
    });
}

void EscortTreasureMgr::inviteUser(Answered answered, const std::string& uid_w) {
    send<InviteUser>(Data::map({{"uid_w", uid_w}}), answered);
}

void EscortTreasureMgr::getRobViewInfo(Answered answered, const std::string& uid_w) {
    send<RobView>(Data::map({{"uid_w", uid_w}}), answered);
}

void EscortTreasureMgr::clearTime(Answered answered) {
    send<ClearTime>({}, answered, [this](const Data&) {
        if (!viewInfo_) return;
        viewInfo_->rob_next_time = 0;
        waitCleared();
    });
}
