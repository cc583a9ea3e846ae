// Where the keys of the config tables lead. A new way is one more line.

#include "base/Log.h"
#include "base/Record.h"
#include "base/Text.h"
#include "core/Edition.h"
#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "core/player/FunctionUnlock.h"
#include "engine/Engine.h"
#include "engine/device/Phone.h"
#include "game/activity/ActivityMessages.h"
#include "game/arena/cross/CrossArenaMgr.h"
#include "game/campaign/CampaignMessages.h"
#include "game/campaign/tower/DungeonTowerMgr.h"
#include "game/chat/ChatMessages.h"
#include "game/city/BuildingMessages.h"
#include "game/cityfunctions/ship/HShipCommand.h"
#include "game/formation/FormationMessages.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/GuildMgr.h"
#include "game/hero/HeroMessages.h"
#include "game/hero/HeroMgr.h"
#include "game/hud/HudMessages.h"
#include "game/hud/JumpEntryMgr.h"
#include "game/items/ItemAmountMessages.h"
#include "game/items/ItemsMessages.h"
#include "game/items/lists/ItemListMessages.h"
#include "game/lord/LordMessages.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/fashion/HLordFashionCommand.h"
#include "game/lord/gems/GemMgr.h"
#include "game/mail/MailMessages.h"
#include "game/settings/SettingsMessages.h"
#include "game/shop/ShopMessages.h"
#include "game/task/TaskScreenMessages.h"
#include "game/update/MissingPackage.h"
#include "game/vip/VipMessages.h"
#include "game/wall/WallMessages.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/prompts/Prompts.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/NotificationCenter.h"

#include <algorithm>
#include <type_traits>

// --- What tables may say besides the key, by the names of the fields
template <>
Fields<ActivitySets> fieldsOf() {
    // The text on the left is the name that a table or a caller uses in the params; read() fills
    // the member on the right. Renaming the text breaks the tables, renaming the member doesn't.
    return {{"tabIndex", &ActivitySets::tabIndex}};
}
template <>
Fields<ArmyRecruit> fieldsOf() {
    return {{"soldier_type", &ArmyRecruit::soldier_type}};
}
template <>
Fields<BuyItemAmount> fieldsOf() {
    // The name "type" fills isDaily, so the two don't match by name.
    return {{"id", &BuyItemAmount::id},
            {"type", &BuyItemAmount::isDaily},
            {"maxBuyNum", &BuyItemAmount::maxBuyNum}};
}
template <>
Fields<DungeonMap> fieldsOf() {
    return {{"lead_stage", &DungeonMap::lead_stage}, {"stageId", &DungeonMap::stageId}};
}
template <>
Fields<LordMain> fieldsOf() {
    return {{"withExpView", &LordMain::withExpView}};
}
template <>
Fields<RunToTransferMatrix> fieldsOf() {
    // The ways to the dungeons in ItemRoutes.cpp send "d_type" as a whole number.
    return {{"d_type", &RunToTransferMatrix::type}};
}
template <>
Fields<Settings> fieldsOf() {
    return {{"page", &Settings::page}};
}
template <>
Fields<SevenDayTask> fieldsOf() {
    return {{"atvFlag", &SevenDayTask::atvFlag}};
}
template <>
Fields<Store> fieldsOf() {
    // "specialShop" uses the same name, but reads it by itself and not through these fields.
    return {{"tab_index", &Store::tab_index}};
}
template <>
Fields<TaskList> fieldsOf() {
    return {{"intoView", &TaskList::intoView}};
}
template <>
Fields<UseItemOfType> fieldsOf() {
    return {{"itemType", &UseItemOfType::item_type}};
}

namespace {

// Makes the message for a way out of the params. Params that are no map count as an empty one, and
// a record that can't be read gives a default message, so a jump without params still works.
template <class Way>
Way read(const Data& params) {
    // Messages without members need no fieldsOf(): the other branch isn't instantiated for them,
    // and their params are ignored.
    if constexpr (std::is_empty_v<Way>)
        return {};
    else
        return readRecord<Way>(params.isMap() ? params : Data::map(), "way").value_or(Way{});
}

// The type of the message picks the view, so an entry of the table can name a screen by open<View>
// alone.
template <class View>
void open(const Data& params) {
    gSceneMgr->getScene().openView(read<View>(params));
}
template <class View>
void openEx(const Data& params) {
    gSceneMgr->getScene().openViewEx(read<View>(params));
}
// Takes params just to fit Entry::way. The message is sent with its defaults.
template <class Code>
void send(const Data&) {
    _GSN(Code{});
}
// For messages that JumpEntryMgr has its own goTo() for, instead of opening them in the scene
// directly.
template <class Way>
void go(const Data& params) {
    gJumpEntryMgr->goTo(read<Way>(params));
}
/// Pictures of these come with the rest of the game's files.
template <void (*way)(const Data&)>
void withPackage(const Data& params) {
    // When openPackageDownload() returns true, the way isn't taken, and nothing here resumes it
    // later. Being a template over a way, this is a way itself and can wrap another, as in
    // withPackage<openEx<AncientEpMap>>.
    if (!openPackageDownload()) way(params);
}

void useItem(const Data& params) {
    UseItemOfType use = read<UseItemOfType>(params);
    // The zero value stands for "not given" and becomes PW, so a table can't ask for the type with
    // the value 0.
    if (use.item_type == ITEM_TYPE{}) use.item_type = ITEM_TYPE::PW;
    // Set after reading, and no field name leads to it, so the tables have no say in it.
    use.showKind = UseItemOfType::UnderStamina;
    gSceneMgr->getScene().openView(use);
}

void showLoginRewards(const Data& params) {
    ActivitySets centre = read<ActivitySets>(params);
    // A tab named by the params goes first; this one is the default. The key has to be spelled as
    // the activities spell it.
    if (!centre.tabIndex) centre.tabIndex = "LODIN";
    gSceneMgr->getScene().openView(centre);
}

void buyGems(const Data&) { gGemMgr->openShop(); }

void wearFashion(const Data&) {
    // As an entry this is wrapped in withPackage(), so the files are checked before the level. A
    // lord below the level is told which one he needs.
    if (!functions::bolUnlockByLordLv("FASHION"))
        return showMsg(_T("word_unlockL", functions::getLordLvByItemType("FASHION")));
    gSceneMgr->getScene().openView(LordFashion{});
}

void showRanks(const Data& params) {
    // bolUnlockByLordLv() decides; bolUnlockEx() is asked just for the reason to show.
    if (!functions::bolUnlockByLordLv("RANKING")) return showMsg(functions::bolUnlockEx("RANKING").reason);
    open<RankList>(params);
}

void showForge(const Data& params) {
    // Anything but Strengthen, a missing "type" included, leads to Advance.
    const bool strengthens = params["type"].whole() == int(ForgeType::Strengthen);
    gLordMgr->forge.forgingView({}, strengthens ? ForgeType::Strengthen : ForgeType::Advance);
}

void showMounts(const Data&) {
    // While mounts are locked this does nothing further. Otherwise it goes through the proxy and
    // opens no view itself.
    if (functions::boolUnlock("MOUNT")) _GPHP<HLordFashionProxy>()->lordMountMassage();
}

void showMysticShop(const Data&) {
    // Unlike the checks by the lord's level, this one has a fixed message without a number.
    if (!functions::getOpenByItemType("DIAMOND")) return showMsg("word_locked");
    _GSN(SHOW_SHOP_VIEW{.index = 5});
}

void showShip(const Data&) {
    // Both steps wait in the function handed to inCity(). The request for the ship's data goes out
    // before the view is told to show.
    gJumpEntryMgr->inCity("ship", [] {
        _GPHP<HShipProxy>()->requestShipViewData();
        _GSN(SHOW_SHIPVIEW{});
    });
}

/// For a lord without a guild, where he needs one.
void showGuildList() {
    // Below the level the lord gets a message with the level and no list. From that level on the
    // list opens, followed by a hint that a guild is needed.
    if (!functions::bolUnlockByLordLv("UNION"))
        return showMsg(_T("guild_Unlock", functions::getLordLvByItemType("UNION")));
    gSceneMgr->getScene().openView(GuildScroll{});
    showMsg("guild_needed");
}

// Relies on what is known about the guild now, without the refresh that showGuild() asks for
// first. Without a guild the params are dropped.
void showGuildShop(const Data& params) { isInGuild() ? open<GuildShopNew>(params) : showGuildList(); }

void showGuildBoss(const Data&) {
    if (!isInGuild()) return showGuildList();
    gSceneMgr->getScene().openView(GuildBossActivity{});
}

void showGuild(const Data& params) {
    // Membership is checked inside the callback, so that the refreshed state counts and not the
    // one at the tap. The params are captured by value, because the callback may run after the
    // caller's are gone.
    gJumpEntryMgr->withFreshGuild(
        [params] { gGuildMgr->isMember() ? open<GuildMain>(params) : showGuildList(); });
}

void enterWorld(const Data&) {
    // In the world already, the jump does nothing, so the scene isn't entered a second time.
    if (gJumpEntryMgr->getSceneId() != SceneId::WorldScene) gSceneMgr->enterWorld();
}

void enterDungeon(const Data& params) {
    // The message is read before the change of scene and kept by value in the callback, which then
    // tells it. The params needn't live that long.
    gSceneMgr->goToTransferDungeon([way = read<RunToTransferMatrix>(params)] { tell(way); });
}

void summon(const Data&) {
    // The scene is fetched inside the callback, so the view opens in the one that is current then
    // and not in the one the player left.
    gJumpEntryMgr->inCity("summon", [] { gSceneMgr->getScene().openView(Summon{}); });
}
void showTraps(const Data&) {
    gJumpEntryMgr->inCity("trap", [] { _GSN(SHOW_CITY_WALL_TRAP_VIEW{}); });
}

// One way with its two names. `way` is a plain function pointer, so that the table can be
// constexpr; functions, instances of the templates above and lambdas without captures all fit.
struct Entry {
    std::string_view key;
    std::string_view name;  ///< tables use either
    void (*way)(const Data& params);
};
// The search runs from the top and stops at the first match, so the order of the rows has no
// meaning as long as no key or name is repeated. Different keys may share a way: "Vip" and
// "view_vip" both open VipGift.
constexpr Entry entries[] = {
    {"FaceBook", "view_facebook",
     [](const Data&) { engine().machine().phone.open(gEdition->communityPage); }},
    {"Shop", "view_shop", open<Store>},
    {"Vip", "view_vipGift", open<VipGift>},
    {"activities", "view_activities", open<ActivityEntry>},
    {"activity_gather", "view_atv_gather", [](const Data&) { open<ActivitySets>({}); }},
    {"addItem", "view_additem", useItem},
    {"ancient_expedition", "view_ancient_ep", withPackage<openEx<AncientEpMap>>},
    {"arena_npc", "func_arena_npc", [](const Data&) { gSceneMgr->goToArenaNPC(); }},
    {"arena_shop", "view_arenaShop", [](const Data&) { gArenaMgr->enterShop(); }},
    {"army_recruit", "view_army_recruit", go<ArmyRecruit>},
    {"bag", "view_bag", open<Bag>},
    {"bp_download", "view_big_p_download", [](const Data&) { openPackageDownload(); }},
    {"buyItem", "view_buyitem", open<BuyItemAmount>},
    {"chat", "view_chat", open<Chat>},
    {"cross_arena_shop", "view_crossArenaShop", [](const Data&) { gCrossArenaMgr->enterShop(); }},
    {"dailyTask", "view_dailytask", open<TaskList>},
    {"dnf_npc", "func_dnf_npc", [](const Data&) { gDungeonTowerMgr->openDungeonEntryView(); }},
    {"dungeon", "view_dungeonmap", openEx<DungeonMap>},
    {"dungeon_entry", "func_dungeon_entry", enterDungeon},
    {"exchange_store", "view_exchange_store", open<ExchangeShop>},
    {"fashion", "view_fashion", withPackage<wearFashion>},
    {"firstPay", "view_firstpay", open<FirstPayGift>},
    {"flash_sale", "view_flash_sale", withPackage<open<LimitSale>>},
    {"forging", "view_forging", withPackage<showForge>},
    {"formation", "view_formation", openEx<FormationNor>},
    {"gem_buy", "view_gem_buy", buyGems},
    {"guild", "view_guild", showGuild},
    {"guildBoss", "view_guild_boss", showGuildBoss},
    {"guild_shop", "view_guildShop", showGuildShop},
    {"hero", "view_hero_list", [](const Data&) { gHeroMgr->createHeroBroseView(); }},
    {"kill_monster", "worldScene", enterWorld},
    {"loginReward", "view_loginreward", showLoginRewards},
    {"lord", "view_lord_main", open<LordMain>},
    {"mail", "view_mail", send<SHOW_FRAMEVIEW>},
    {"main_city", "mainCity", [](const Data&) { gJumpEntryMgr->goTo(EnterMainCity{}); }},
    {"mount", "view_mount", showMounts},
    {"mysticShop", "view_mystic_shop", showMysticShop},
    {"newActivity", "view_newSvrAct", open<NewSvrActMain>},
    {"newlogin", "view_newlogin", open<NewLoginAndTotalLogin>},
    {"payDiamond", "view_paydiamond", send<SHOW_PAYMENT_VIEW>},
    {"random_chest", "view_random_chest", withPackage<open<RandomBox>>},
    {"rank", "view_rank", showRanks},
    {"setting", "view_systemset", open<Settings>},
    {"sevenDayTask", "view_7_day_task", go<SevenDayTask>},
    {"ship", "view_ship", showShip},
    {"specialShop", "view_specialShop",
     [](const Data& params) {
         // Without "tab_index" the first tab opens. The number is read by hand since enterShop()
         // takes it as an argument and not as a message.
         gArenaMgr->enterShop(int(params["tab_index"].whole(1)), /*overArena=*/false);
     }},
    {"strengthen", "view_strengthen", open<ActivityEnhance>},
    {"summon", "view_summon", summon},
    {"task", "view_task", open<TaskList>},
    {"trap", "buildTrap", showTraps},
    {"view_vip", "view_vip", open<VipGift>},
};

}  // namespace

// Looks through the keys first and the second names after that, so a key wins over an equal name
// in another row. "ship" is found in the first pass, "view_ship" in the second. What is found in
// neither is logged, and nothing opens.
void JumpEntryMgr::goTo(std::string_view key, const Data& params) {
    const auto* entry = std::ranges::find(entries, key, &Entry::key);
    if (entry == std::end(entries)) entry = std::ranges::find(entries, key, &Entry::name);
    if (entry == std::end(entries)) return log::info("no way leads to ", key);
    // The params go on unchecked; each way reads what it needs and falls back to defaults.
    entry->way(params);
}

void JumpEntryMgr::withFreshGuild(std::function<void()> show) const {
    // `show` is moved into the callback, because it has to live until the refresh is done. Callers
    // must not count on it having run when this returns.
    gGuildMgr->refreshGuildMainInfo([show = std::move(show)] {
        // A welcome takes the place of what was asked for: `show` is dropped, and the guild's main
        // screen opens with the message on joining.
        if (!gGuildMgr->takeWelcome()) return show();
        open<GuildMain>({});
        createMsgBox({.text = "guild_joinAss"});
    });
}
