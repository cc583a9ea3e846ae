/*
 * Turns the id of a main screen button into what a tap does, which pictures it wears and how the
 * tutorial finds it. A tap enters at pressHudButton, which looks the id up in the table presses
 * and calls the function found there; most of these open a view or send a notification that asks
 * for one. The helpers above the table wrap the cases that need a check first, such as a guild, a
 * lord level or a package still to be downloaded. For the tutorial, guideIdOf gives the id under
 * which registerForGuide announces the button.
 */
#include "game/hud/views/HudButtons.h"

#include "base/Log.h"
#include "base/Text.h"
#include "core/Edition.h"
#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "core/player/FunctionUnlock.h"
#include "core/player/GuideState.h"
#include "engine/Engine.h"
#include "engine/device/Phone.h"
#include "game/activity/ActivityMessages.h"
#include "game/army/ArmyMessages.h"
#include "game/campaign/CampaignMessages.h"
#include "game/campaign/tower/DungeonTowerMgr.h"
#include "game/chat/ChatMessages.h"
#include "game/city/CityFigures.h"
#include "game/city/CityMessages.h"
#include "game/city/CityMgr.h"
#include "game/city/construction/SecondQueue.h"
#include "game/formation/FormationMessages.h"
#include "game/gm/GmMgr.h"
#include "game/guild/GuildMessages.h"
#include "game/hero/HeroMessages.h"
#include "game/hero/HeroMgr.h"
#include "game/hud/HudMessages.h"
#include "game/hud/JumpEntryMgr.h"
#include "game/items/ItemsMessages.h"
#include "game/lord/LordMessages.h"
#include "game/mail/MailMessages.h"
#include "game/platform/PlatformMessages.h"
#include "game/settings/SettingsMessages.h"
#include "game/shop/ShopMessages.h"
#include "game/update/MissingPackage.h"
#include "game/update/Updater.h"
#include "game/world/HWorldCommand.h"
#include "game/world/WorldMessages.h"
#include "net/ProxyManager.h"
#include "ui/prompts/Prompts.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/Controls.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/tips/QVIconTips.h"
#include "ui/widgets/QVButton.h"

#include <map>

namespace {

template <class View>
void open() {
    gSceneMgr->getScene().openView(View{});
}
template <class View>
void openEx() {
    gSceneMgr->getScene().openViewEx(View{});
}

/// Pictures of these screens come with the rest of the game's files.
template <class View>
void openWithPackage() {
    // The view opens only when openPackageDownload returns false; otherwise the tap ends with that
    // call.
    if (!openPackageDownload()) open<View>();
}
// The event is a template argument so that each one yields a plain function without parameters,
// which is what Press can hold.
template <int event>
void openSevenDays() {
    gJumpEntryMgr->goTo(SevenDayTask{event});
}

void openGuild() {
    // Members go straight to their guild. Others get the list of guilds and, opened after it, the
    // GuildJoinGoods view.
    if (isInGuild()) return _GSN(SHOW_GUILD_VIEW{});
    _GSN(SHOW_GUILD_LIST_VIEW{});
    open<GuildJoinGoods>();
}

void openRanking() {
    // The same function is asked twice: bolUnlockByLordLv decides, and bolUnlockEx supplies the
    // reason shown to the player.
    if (!functions::bolUnlockByLordLv("RANKING")) return showMsg(functions::bolUnlockEx("RANKING").reason);
    _GSN(SHOW_RANKVIEW{});
}

void openCamelot() {
    // Does nothing during the tutorial, nor when the Camelot package needn't be downloaded.
    if (isGuideOver() && gUpdater->isNeedDownloadCamelotPackage()) open<BigPackageMain>();
}

void openFeedback() {
    const HWorldCommand& player = *_GPHC<HWorldCommand>();
    // The user id is percent-encoded, so that characters such as & or = in it can't split the
    // query.
    engine().machine().phone.open(text::of(gEdition->feedbackPage,
                                           "?userId=", text::percentEncoded(player.getUserUid()),
                                           "&gameId=", player.getKingdom()));
}

using Press = void (*)();
// Holds plain function pointers, so a lambda in here must not capture anything, and no entry
// learns which button was tapped. The keys are views of string literals, which live as long as the
// program; a key made from a temporary string would dangle.
const std::map<std::string_view, Press> presses = {
    {"TASK", _GSN<SHOW_TASKQUICKGUILDVIEW>},
    {"MARCH", _GSN<SHOW_LEGIONINFOVIEW>},
    {"LORD", open<LordMain>},
    {"HERO", [] { gHeroMgr->createHeroBroseView(); }},
    {"PACK", open<Bag>},
    {"MAIL", _GSN<SHOW_FRAMEVIEW>},
    {"UNION", openGuild},
    {"FORMATION", openEx<FormationNor>},
    {"RANKING", openRanking},
    {"CAMELOT", openCamelot},
    {"STRENGTHEN", openWithPackage<ActivityEnhance>},
    {"BARRIERALL", openEx<DungeonMap>},
    {"DUNGEON", [] { gDungeonTowerMgr->openDungeonEntryView(); }},
    {"SET", open<Settings>},
    {"SHOP", open<Store>},
    {"EQUIP_RESOLVE", open<ResolveAction>},
    {"SVCH", [] { gGmMgr->getServerInfo(); }},
    {"DOWNLOAD_REWARD", open<BigPackageMain>},
    {"EXCHANGE_STORE", open<ExchangeShop>},
    {"ACTIVITY_GATHER", open<ActivitySets>},
    {"MAP", _GSN<SHOW_WORLD_THUMBNAIL_VIEW>},
    {"ACTIVITY", openWithPackage<ActivityEntry>},
    {"TOTALLOGIN", open<TotalLogin>},
    {"RANDOM_CHEST", openWithPackage<RandomBox>},
    {"FLASH_SALE", openWithPackage<LimitSale>},
    {"GIFT", open<FirstPayGift>},
    {"SEVENDAY", openSevenDays<1>},
    {"SEVENDAY2", openSevenDays<2>},
    {"INCREASE", openCityIncrease},
    {"DIAMOND", _GSN<SHOW_SHOP_VIEW>},
    {"PAYMENT", _GSN<SHOW_PAYMENT_VIEW>},
    {"CS", openFeedback},
    {"BLACKLIST", _GSN<SHOW_BLACKLISTVIEW>},
};

/// The ids by which the tutorial knows some of the buttons, on both main screens.
const std::map<std::string_view, const char*> ControlIdMgr = {
    {"ACTIVITY", "btn_activities"},
    {"LODIN", "btn_login_reward"},
    {"FACEBOOK", "btn_faceBook"},
    {"SEVENDAY", "btn_seven_day_1"},
    {"SEVENDAY2", "btn_seven_day_2"},
    {"LORD", "btn_menu_lord"},
    {"HERO", "btn_hero"},
};

/// The second building queue: to rent, at rest or at work.
void pressSecondQueue(Node& button) {
    const BuildQueues& queues = gCityMgr->queues;
    const Building* work = queues.getBuildingByQueueId(BuildQueues::rentedQueue);
    // Checked before the work is looked at: without a finish time above 0 the tap leads to
    // renting, whatever getBuildingByQueueId returned.
    if (queues.getQueueFinishTime() <= 0) {
        openBuyQueueView(false);
    } else if (work) {
        // A building at work in the queue is pointed at by its own number, sent as text.
        tell(OpenBuildSelectView{.building = std::to_string(work->build_idu), .arrowOnly = true});
    } else {
        showMsg("queue_tips4");
        // The queue is rented but idle: after the message the tip is attached to the tapped
        // button, which is why this function needs the node.
        gTips->show({.data = BuildQueueTips{}, .obj = button, .isButton = true});
    }
}

}  // namespace

void pressHudButton(std::string_view id, Node& button) {
    // Handled ahead of the table, as it is the one press that needs the button itself. An id found
    // in neither place is only logged.
    if (id == "SECOND_QUEUE") return pressSecondQueue(button);
    const auto found = presses.find(id);
    found != presses.end() ? found->second() : log::info("no way leads from the button ", id);
}

ButtonImages hudImagesOf(std::string_view id) {
    const std::string& icon = functions::getConfigById(id).click_icon;
    // The second and third picture are the same: a click_icon of "x" gives x1.png, x2.png and
    // x2.png.
    return {icon + "1.png", icon + "2.png", icon + "2.png"};
}

void showFlagOn(PushButton& button, bool isSecond) {
    // Both states get the same ending, so the flag doesn't change its kind while it is pressed.
    const std::string ending = isSecond ? "2.png" : ".png";
    button.setImage(PushButton::State::Normal, "btn_flag_normal" + ending);
    button.setImage(PushButton::State::Pressed, "btn_flag_press" + ending);
}

std::string guideIdOf(std::string_view id) {
    const auto known = ControlIdMgr.find(id);
    // An unknown id gives an empty string, which registerForGuide takes as nothing to register.
    return known != ControlIdMgr.end() ? known->second : "";
}

void registerForGuide(const std::string& guideId, Node& button) {
    if (guideId.empty()) return;
    constexpr float margin = 20;
    // Only the width counts: a button 90 wide gets a square of 110, however high it is.
    const float side = button.box().width + margin;
    // Gives up any earlier registration first, so that a button built anew takes over the id from
    // the one before it.
    gControls->cancelRegisterControlID(guideId);
    gControls->registerControlID(guideId, {.ctrl = button, .size = Size{side, side}});
}
