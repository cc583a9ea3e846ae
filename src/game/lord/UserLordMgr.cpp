/*
 * Owns the player's lord record and keeps the parts built on it in step. Records from the login
 * and from later fetches are copied, completed with missing fields and handed to takeRecord, which
 * stores them as "lordInfo" and then refreshes gear, fashion and title. Other modules reach the
 * lord through questions and orders that answerOthers registers. Level rises are only noted by
 * setLordLv; the dialog opens later, and shownLv_ remembers up to which level the player has been
 * told.
 */
#include "game/lord/UserLordMgr.h"

#include "base/Log.h"
#include "core/messages/PlotEvents.h"
#include "core/messages/Questions.h"
#include "core/player/GuideState.h"
#include "core/player/LoginData.h"
#include "engine/Engine.h"
#include "engine/device/LocalStore.h"
#include "engine/drawing/Pictures.h"
#include "game/activity/ActivityMessages.h"
#include "game/login/LoginMgr.h"
#include "game/lord/FineryMessages.h"
#include "game/lord/HLordCommand.h"
#include "game/lord/LordAttributes.h"
#include "game/lord/LordItemMessages.h"
#include "game/lord/LordViewMessages.h"
#include "game/lord/fashion/HLordFashionCommand.h"
#include "game/lord/mount/MountMgr.h"
#include "game/lord/mount/RideTable.h"
#include "game/lord/suit/SuitMessages.h"
#include "game/lord/suit/SuitTables.h"
#include "game/platform/PlatformMessages.h"
#include "game/redtips/RedTipChecks.h"
#include "game/redtips/RedTips.h"
#include "net/ProxyManager.h"
#include "net/gate/GatePush.h"
#include "net/http/GameNetwork.h"
#include "net/http/GrantedRequest.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/sound/MusicManager.h"

namespace {

const ModuleRow<UserLordMgr> row{2, "UserLordMgr", "app.lord.UserLordMgr", AtLogin::Yes};

struct LordView {
    static constexpr auto action = "LordAction.lordView";
    using Answer = Data;
};

struct ServerLevelAddition {
    static constexpr auto action = "AttackAction.serverLevelAddition";
    int type = 0;
    Data fields() const { return Data::map({{"type", type}}); }
    using Answer = int;
    static int read(const Data& info) { return static_cast<int>(info["server_lv"].whole()); }
};

/// What the server doesn't tell again, and what the game has added.
constexpr const char* keptFields[] = {"power",        "day_power", "use_power_potion", "icon",
                                      "peerageInfo",  "mount",     "oldLordSword",     "old_lord_exp",
                                      "fashionNum",   "suitNum",   "openNewSuit",      "dressSword",
                                      "dressClothes", "dressWing"};

// Tests whether the field exists, not what it holds, so an empty value from the server stays.
// `Data` is a handle: what is set on this copy appears in the caller's record too.
void setMissing(Data lord, const char* name, const Data& value) {
    if (!lord.has(name)) lord.set(name, value);
}

// The clone keeps later additions out of the login data or the reply. An empty record becomes a
// map, so that fields can be set on it.
Data copyOf(const Data& lord) { return lord.size() ? lord.clone() : Data::map(); }

/// The suits, and above them the one to which the part belongs.
void showSuitOf(const std::string& part) {
    const std::string suit = suitPart::getSuitIdByPartId(part);
    _GSN(SHOW_LORD_SUIT_VIEW{});
    _GSN(SHOW_SUIT_INFO_VIEW{suit, lordSuits[suit].item_name});
}

std::string headPicture(const std::string& id) { return text::of("LordIcon_", id, ".png"); }

}  // namespace

void UserLordMgr::onLogin(const LoginData& login, Done done) {
    const Data lord = copyOf(login.sections["lord"]);
    const Data actor = gUser->getModuleData("actorInfo");
    // These defaults must be filled in before takeRecord stores the record. Stamina and the day's
    // two potion counts come from "actorInfo" when the lord's section lacks them.
    setMissing(lord, "peerageInfo", Data::map({{"isShow", 0}, {"peerageLv", 0}}));
    setMissing(lord, "mount", "");
    setMissing(lord, "power", actor["stamina"]);
    setMissing(lord, "day_power", actor["user_info"]["p_i_l"]);
    setMissing(lord, "use_power_potion", actor["user_info"]["p_i_num"]);
    takeRecord(lord);
    // firstIcon reads the head from the stored record, so it can run only after takeRecord.
    if (!lord.has("icon")) setLordIcon(firstIcon());
    // The level at login counts as already shown; only rises after it can open the dialog.
    shownLv_ = getLordLv();
    answerOthers();

    // Developers find the last player again; a guest leaves no trace.
    engine().machine().store.set("lastUserId", gLoginMgr->isGuest() ? "" : getLordUid());
    const Data forging = login.sections["maincity"]["forging"];
    forge.setCoolDown(forging["end_time"].number(), forging["clean"].whole() == 1);
    // Starts the stamina timer from the record's "power", hence after takeRecord.
    stamina.onLogin(actor["special"]);
    done();

    gEvent->addTaskListener<EnterScene>(scope(), [this](const EnterScene&) {
        // The flag is cleared before the call, because openLvUpDialog sets it again if the entered
        // scene is not the city. The note then waits for a later scene.
        if (std::exchange(isLvUpPending_, false)) openLvUpDialog();
    });
    titles.listen();
    serverLevelAddition(2, scope());
    checkLordEquipData();
    tell(CommitInfoToSDK{"EnterGame", {}});
}

namespace {

struct Ack_Update_Sword {
    static constexpr STPCODE code{"Ack_Update_Sword"};
    Data sword;
};

}  // namespace

template <>
Fields<Ack_Update_Sword> fieldsOf() {
    return {{"sword", &Ack_Update_Sword::sword}};
}

// Registers everything under the manager's scope. `answer` hands a value back, while `obey`
// carries out an order that changes the lord.
void UserLordMgr::answerOthers() {
    onPush<Ack_Update_Sword>(scope(), [](const Ack_Update_Sword& push) {
        // A push replaces the rating alone and leaves "oldLordSword" as it was, unlike
        // setLordSword. It is dropped while there is no record or when it brings no value.
        if (Data lord = lordInfo(); lord && push.sword) lord.set("sword", push.sword);
    });
    Questions& others = *gQuestions;
    others.answer<LordName>(scope(), [this](const auto&) { return getLordName(); });
    others.answer<LordLevel>(scope(), [this](const auto&) { return getLordLv(); });
    others.answer<LordImageId>(scope(), [this](const auto&) { return getLordImageId(); });
    others.answer<LordUid>(scope(), [this](const auto&) { return getLordUid(); });
    others.answer<LordAtt>(scope(), [](const LordAtt& asked) { return getLordAtt(asked.heroId); });
    others.answer<StaminaOfLord>(scope(), [this](const auto&) {
        return StaminaOfLord::Answer{stamina.getLordPower(), stamina.getLordDayPower()};
    });
    others.answer<CanWearEquip>(scope(), [this](const auto&) { return equipment.checkHaveEquipCanWear(); });
    others.answer<CanAdvanceEquip>(scope(), [this](const auto&) { return forge.checkEquipCanAdvance(); });
    others.answer<CanStrengthenFashion>(scope(), [this](const auto&) { return fashion.bolStrengFashion(); });

    // The record changes first, so that listeners to the passed-on order already read the new
    // rating. The order goes out even when setLordSword has left the record as it was.
    others.obey<SetLordSword>(scope(), [this](const SetLordSword& order) {
        setLordSword(order.sword);
        gEvent->dispatchTaskEvent(
            order);  // for those who reckon the power themselves unless the server tells it
    });
    others.obey<SetLordIcon>(scope(), [this](const auto& order) { setLordIcon(order.image); });
    others.obey<SetLordPower>(scope(), [this](const auto& order) { stamina.setLordPower(order.stamina); });
    others.obey<SetLordEquip>(scope(), [this](const auto& order) { equipment.setLordEquipToServer(order); });
    others.obey<UseLordExpItems>(
        scope(), [this](const auto& use) { experience.lordLvUpToServer(use.item_id, use.item_num); });
    others.obey<DrinkPotions>(scope(), [this](const auto& use) {
        // As potions from the bag, these are removed from it and raise no purchase count.
        stamina.addLordStamina(use.item_id, LordStamina::Potion::FromBag, use.item_num);
    });
    others.answer<PotionsBoughtToday>(
        scope(), [this](const auto& asked) { return stamina.boughtToday(asked.item_id); });
    others.obey<PotionsBought>(
        scope(), [this](const auto& bought) { stamina.countBoughtPotions(bought.item_id, bought.count); });
}

// --- The record

void UserLordMgr::getLordInfo(bool fresh) {
    // The mark is set when the request goes out, not when its answer comes. The first call
    // therefore asks the server, and later ones do so only with `fresh`.
    if (!std::exchange(isCached_, true) || fresh) updateLordInfo();
}

void UserLordMgr::updateLordInfo() {
    gNetwork->request(scope(), LordView{}, [this](const Reply<LordView>& reply) {
        if (reply) handleGetInfo(reply.answer);
        // Runs after a failed request as well, so recovery goes on with the stamina already known.
        stamina.startTimerForPower();
    });
}

void UserLordMgr::handleGetInfo(const Data& answer) {
    Data lord = copyOf(answer);
    setMissing(lord, "lv", 1);
    setMissing(lord, "have_skill", Data::map());
    // Must come before takeRecord, which replaces the record that these values are read from. If
    // the answer lacks "power" and the old record has 80, the new one gets 80; a 90 in the answer
    // would win.
    for (const char* name : keptFields) setMissing(lord, name, lordInfo()[name]);
    // Emptied on each fetch, whatever the answer brought.
    lord.set("buff_data", {});
    takeRecord(lord);
    equipment.updateEquipList();
    checkLordEquipData();
    _GSN(UPDATE_LORD_ANALYSIS_INFO{});
}

/// The command comes last: the screens that it alerts read the record.
void UserLordMgr::takeRecord(Data lord) {
    // With empty maps in place, readers of gear and dress need not tell a missing field from an
    // empty one.
    for (const char* name : {"equip_on", "equip_bag", "dress", "dressOn"})
        setMissing(lord, name, Data::map());
    LordDress::dropSwitchedOffSuits(lord);
    LordTitles::shapeWornTitle(lord);
    // The record is finished before this line, with switched-off suits dropped and the worn title
    // shaped. The three steps that follow are not handed the record, so the new one has to be
    // stored first.
    gUser->updateModuleData("lordInfo", lord);
    equipment.checkLordEquipOn();
    fashion.recount();
    titles.watchWornTitle();
    _GPHC<HLordCommand>()->takeLord(lord);
}

bool UserLordMgr::isHaveLord() const { return gRedTips->hasLord(); }

std::string UserLordMgr::getLordIcon() const {
    // Without an "icon" in the record, the head belonging to the present fashion serves.
    return lordInfo()["icon"].text(headPicture(fashion.getLordFashion()));
}

void UserLordMgr::setLordIcon(const std::string& image) { lordInfo().set("icon", image); }

/// With "head_icon" the server's players have pictures of their own in the place of our heads.
std::string UserLordMgr::firstIcon() const {
    // Without "head_icon" the choice is the record's "head", or the normal icon if that is empty.
    // With it, "img" counts, but only if such a picture is among the resources; otherwise the
    // fashion's head is used.
    if (gUser->getModuleData("actorInfo")["head_icon"].whole() == 0) {
        const std::string head = lordInfo()["head"].text();
        return head.empty() ? getNormalLordIcon() : headPicture(head);
    }
    const std::string img = lordInfo()["img"].text();
    if (!img.empty() && engine().pictures().has(img)) return img;
    if (!img.empty()) log::info("the lord's head picture is not among the resources");
    return headPicture(fashion.getLordFashion());
}

PeerageInfo UserLordMgr::getPeerageInfo() const {
    const Data peerage = lordInfo()["peerageInfo"];
    // "isShow" is a number in the record, and anything but 0 means shown; setPeerageInfo writes it
    // back as 0 or 1.
    return {peerage["isShow"].whole() != 0, static_cast<int>(peerage["peerageLv"].whole())};
}

void UserLordMgr::setPeerageInfo(PeerageInfo peerage) {
    Data record = lordInfo()["peerageInfo"];
    Data::map({{"isShow", int(peerage.isShow)}, {"peerageLv", peerage.peerageLv}}).updateTo(record);
    lordInfo().set("peerageInfo", record);
}

// --- Level and rating

void UserLordMgr::setLordLv(int level, bool asksForNewServer) {
    // Read before the record changes, since both the test for a rise and the reward panel need the
    // old level.
    const int oldLv = getLordLv();
    const bool hasRisen = level > oldLv;
    if (hasRisen) {
        tell(SetLevel{level});
        openLvUpDialog();
        tell(CommitInfoToSDK{"LevelUp", Data::map({{"roleLevel", level}})});
    }
    // Stored before the announcements below, so that their listeners read the new level. A level
    // that is equal or lower is stored too, but without sound, event or reward panel.
    lordInfo().set("lv", level);
    // During the guide each level counts as shown, so showNewLevel has nothing to catch up on
    // afterwards: a rise from 4 to 5 moves shownLv_ to 5 at once.
    if (!isGuideOver()) shownLv_ = level;
    if (hasRisen) {
        gMusic->playEffect("Lord_levelup.mp3");
        lordLvUp();
        gEvent->dispatchTaskEvent(LORD_LVUP{});
        _GPHC<HLordCommand>()->setLordLv(level);
        tell(ShowRewardPanel{level, oldLv});
        if (asksForNewServer) tell(UpdateNewServerActivity{});
    }
    // This message and the gear check follow every call, with or without a rise.
    _GSN(LORD_LEVEL_UP{});
    equipment.checkLordEquipOn();
}

/// Only notes the rise, once the city is there. The dialog is opened by `openLordLvUpView`.
void UserLordMgr::openLvUpDialog() {
    // Outside the city the note stays pending until the EnterScene listener of onLogin tries
    // again.
    isLvUpPending_ = !isInCity();
    if (!isLvUpPending_) log::info("the lord has a new level");
}

void UserLordMgr::setLordSword(std::optional<std::int64_t> sword) {
    const auto old = lordInfo()["sword"].asWhole();
    // An unchanged rating must stop here, or "oldLordSword" would lose the value before the last
    // change. After 500 and then 620 the old rating is 500; a second 620 leaves it so. Without a
    // new value or a known old one nothing is written either.
    if (!sword || !old || old == sword) return;
    lordInfo().set("oldLordSword", old);
    lordInfo().set("sword", sword);
}

std::int64_t UserLordMgr::getLordHistorySword() const {
    return gUser->getModuleData("actorInfo")["his_Sword"].whole();
}

// Stores and announces whatever rating it is given, without comparing it to the old one; whether
// it is a new best is for the caller to decide.
void UserLordMgr::setLordHistorySword(std::int64_t sword) {
    gUser->getModuleData("actorInfo").set("his_Sword", sword);
    gEvent->dispatchTaskEvent(LORD_SWORD_UPGRADE{sword});
}

void UserLordMgr::serverLevelAddition(int type, const Scope& owner, std::function<void(int)> answered) {
    // The request runs under the manager's scope, so serverLv_ is stored even if `owner` has ended
    // by then. The watch on `owner` guards only the callback.
    requestGranted(scope(), ServerLevelAddition{type},
                   [this, asker = owner.watch(), answered](const auto& answer) {
                       serverLv_ = answer;
                       if (asker && answered) answered(serverLv_);
                   },
                   {.isWaitedFor = !answered});  // the login waits, and a battle only shows it
}

// --- Screens

bool UserLordMgr::isInCity() {
    // hasScene is asked first, so that having no scene simply counts as not being in the city.
    return gSceneMgr->hasScene() && gSceneMgr->getScene().getSceneId() == SceneId::CityScene;
}

BaseView* UserLordMgr::createLordView(const ViewArguments& arguments, int zOffset) const {
    BaseView* view = openView(arguments);
    // Shifts the view relative to the order it was opened with: 10 with an offset of 2 becomes 12.
    // A view that did not open comes back as null.
    if (view && zOffset != 0) view->setOrder(view->order() + zOffset);
    return view;
}

void UserLordMgr::openLordLvUpView(int oldLv, std::int64_t oldSword, const std::string& taskId) {
    constexpr int overOtherViews = 2;
    // Marks the level as shown, so that showNewLevel does not open the dialog a second time.
    shownLv_ = getLordLv();
    // A dialog that is still open gives way to the new one, so two never stand over each other.
    if (getView<LordLvUp>()) removeView<LordLvUp>();
    // The lower rating becomes the starting point, so that the whole rise is seen: with an
    // `oldSword` of 620 and an older one of 500 the dialog gets 500.
    createLordView(LordLvUp{oldLv, std::min(oldSword, getOldLordSword()), taskId}, overOtherViews);
}

void UserLordMgr::showNewLevel() {
    // Catches up on all levels since the last shown one in a single dialog: from 4 to 7 it opens
    // once, with 4 as the old level.
    if (getLordLv() > shownLv_ && isGuideOver()) openLordLvUpView(shownLv_, getLordSword());
}

// Takes the player back to the screen noted in wayBack_, with the gear he came for. The note is
// not cleared here, so another call would lead to the same place.
void UserLordMgr::openAllRelevantView() {
    constexpr int strengthenTab = 2;
    switch (wayBack_.way) {
        case ACCESS_WAY::forgingHouseLvUp:
            return forge.forgingView(wayBack_.gear, ForgeType::Advance);
        case ACCESS_WAY::forgingHouseStreng:
            return forge.forgingView(wayBack_.gear, ForgeType::Strengthen);
        case ACCESS_WAY::lordFashionStreng:
            openView(LordFashion{strengthenTab, wayBack_.gear});
            return;
        case ACCESS_WAY::lordMountStreng:
            // `gear` is tried as a ride first. Any other id that is not empty is taken for a part
            // of a suit, and only an empty one leads to the general mount screen, provided that
            // the mount module has its data.
            if (rides.find(wayBack_.gear)) return _GPHP<HLordFashionProxy>()->lordMountMassage();
            if (!wayBack_.gear.empty()) return showSuitOf(wayBack_.gear);
            if (gMountMgr->getModuleMsg()) openView(LordMount{});
            return;
        default:
            return;
    }
}
