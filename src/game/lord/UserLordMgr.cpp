#include "game/lord/UserLordMgr.h"

#include "core/Timer.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "core/player/LoginData.h"
#include "engine/Engine.h"
#include "engine/device/LocalStore.h"
#include "game/login/LoginMessages.h"
#include "game/lord/HLordCommand.h"
#include "game/lord/LordMessages.h"
#include "game/lord/LordTables.h"
#include "game/lord/equip/LordEquip.h"
#include "game/lord/fashion/HLordFashionCommand.h"
#include "game/platform/PlatformMessages.h"
#include "net/ProxyManager.h"
#include "ui/screens/NotificationCenter.h"

namespace {

const ModuleRow<UserLordMgr> row{2, "UserLordMgr", "app.lord.UserLordMgr", AtLogin::Yes};

constexpr const char* staminaTimer = "LORD_STAMINA";
constexpr double staminaInterval = 300;

struct ReflashLordStamina {
    static constexpr auto action = "LordAction.reflashLordStamina";
    struct Answer {
        int stamina = 0;
    };
    static Answer read(const Data& info) { return {static_cast<int>(info["stamina"].whole())}; }
};

struct LordView {
    static constexpr auto action = "LordAction.lordView";
    using Answer = Data;
};

/// What the server doesn't tell again, and what the game has added.
constexpr const char* keptFields[] = {"power",       "day_power",    "titleData",    "icon",
                                      "peerageInfo", "forging_info", "fashionNum",   "suitNum",
                                      "openNewSuit", "dressSword",   "dressClothes", "dressWing",
                                      "mount",       "oldLordSword", "old_lord_exp", "use_power_potion"};

bool comesBackByItself(int stamina) { return stamina <= lordStamina["PW"].power_restore; }

}  // namespace

void UserLordMgr::onLogin(const LoginData& login, Done) {
    const Data section = login.sections["lord"];
    const Data lord = section ? section : Data::map();
    const Data actor = gUser->getModuleData("actorInfo");
    const auto setMissing = [&](const char* name, Data value) {
        if (!lord.has(name)) Data(lord).set(name, std::move(value));
    };
    for (const char* name : {"equip_on", "equip_bag", "dress", "dressOn"}) setMissing(name, Data::map());
    setMissing("peerageInfo", Data::map({{"isShow", 0}, {"peerageLv", 0}}));
    setMissing("mount", "");
    setMissing("power", actor["stamina"]);
    setMissing("day_power", actor["user_info"]["p_i_l"]);
    setMissing("use_power_potion", actor["user_info"]["p_i_num"]);
    gUser->updateModuleData("lordInfo", lord);
    _GPHC<HLordCommand>()->takeLord(lord);
    _GPHC<HLordFashionCommand>()->setLordFashion(lord);

    answerOthers();
    startTimerForPower();
    // Developers find the last player again; a guest leaves no trace.
    const bool isGuest = ask(IsGuest{}).value_or(false);
    engine().machine().store.set("lastUserId", isGuest ? "" : getLordUid());
    tell(CommitInfoToSDK{"EnterGame", {}});
}

void UserLordMgr::answerOthers() {
    gQuestions->answer<LordName>(scope(), [this](const auto&) { return getLordName(); });
    gQuestions->answer<LordLevel>(scope(), [this](const auto&) { return getLordLv(); });
    gQuestions->answer<LordImageId>(scope(), [this](const auto&) { return getLordImageId(); });
    gQuestions->answer<LordUid>(scope(), [this](const auto&) { return getLordUid(); });
    gQuestions->obey<SetLordSword>(scope(), [this](const auto& order) { setLordSword(order.sword); });
    gQuestions->obey<SetLordIcon>(scope(), [](const auto& order) {
        if (Data lord = gUser->getModuleData("lordInfo"); lord.isContainer()) lord.set("icon", order.image);
    });
    gQuestions->obey<ReloadLordInfo>(scope(), [this](const auto&) { getLordInfo(true); });
    gQuestions->obey<SetLordPower>(scope(), [this](const auto& order) { setLordPower(order.stamina); });
    gQuestions->obey<SetLordEquip>(scope(),
                                   [this](const auto& order) { setLordEquipToServer(scope(), order); });
}

void UserLordMgr::getLordInfo(bool fresh) {
    if (std::exchange(isCached_, true) && !fresh) return;
    gNetwork->request(scope(), LordView{}, [this](const Reply<LordView>& reply) {
        if (reply) handleGetInfo(reply.answer);
        startTimerForPower();
    });
}

void UserLordMgr::handleGetInfo(const Data& answer) {
    const Data lord = answer.isContainer() ? answer.clone() : Data::map();
    const auto setMissing = [&](const char* name, const Data& value) {
        if (!lord.has(name)) Data(lord).set(name, value);
    };
    setMissing("lv", 1);
    for (const char* name : {"have_skill", "equip_bag", "equip_on"}) setMissing(name, Data::map());
    for (const char* name : keptFields) setMissing(name, info()[name]);
    Data(lord).set("buff_data", {});
    _GPHC<HLordCommand>()->takeLord(lord);
    gUser->updateModuleData("lordInfo", lord);
    _GSN(UPDATE_LORD_ANALYSIS_INFO{});
}

void UserLordMgr::setLordLv(int level) {
    const bool hasRisen = level > getLordLv();
    info().set("lv", level);
    if (hasRisen) {
        lordLvUp();
        gEvent->dispatchTaskEvent(LORD_LVUP{});
        tell(SetLevel{level});
        tell(CommitInfoToSDK{"LevelUp", Data::map({{"roleLevel", level}})});
    }
    _GSN(LORD_LEVEL_UP{});
}

void UserLordMgr::setLordSword(std::int64_t sword) {
    const std::int64_t old = getLordSword();
    if (!info()["sword"] || old == sword) return;
    info().set("oldLordSword", old);
    info().set("sword", sword);
}

void UserLordMgr::setLordPower(int stamina) {
    info().set("power", stamina);
    startTimerForPower();
}

void UserLordMgr::startTimerForPower() {
    if (!comesBackByItself(getLordPower())) return gTimer->stop(staminaTimer);
    gTimer->start(staminaTimer, {.interval = staminaInterval}, scope(),
                  [this](const auto&) { reflashLordStamina(); });
}

void UserLordMgr::reflashLordStamina() {
    gNetwork->request(scope(), ReflashLordStamina{},
                      [this](const Reply<ReflashLordStamina>& reply) {
                          if (reply) setLordPower(reply.answer.stamina);
                      },
                      {.mask = false});
}
