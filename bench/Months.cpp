// A beginner who pays nothing plays for two months, three times a day or an hour each evening. He acts by the
// server's actions alone, and tries whatever would help him: what he may not do is refused. On the days that
// get a row he signs in with the client too, which tells the red dots that he can't put out.

#include "Stage.h"
#include "base/Json.h"
#include "base/PackedTable.h"
#include "battle/BattleBase.h"
#include "battle/RecordReader.h"
#include "core/MyApp.h"
#include "game/TestGame.h"
#include "game/redtips/RedTips.h"
#include "localserver/Clerk.h"
#include "localserver/campaign/Campaign.h"
#include "localserver/campaign/Tower.h"
#include "localserver/city/City.h"
#include "localserver/formation/Formations.h"
#include "localserver/hero/Heroes.h"
#include "localserver/login/Accounts.h"
#include "localserver/state/Day.h"

#include <algorithm>
#include <cstdio>
#include <ranges>

namespace {

using namespace localserver;
using battle::BATTLE_TYPE;

// The simulated player signs up under this name, and months() signs the client in with it after
// his account has been copied over.
constexpr const char* uid = "daily";

// Plays one account on a clerk of its own, apart from the server that the client talks to. Nearly
// everything goes through ask(), which leaves the latest reply in answer_ and refusal_, so a
// method has to read these before it asks again. What he owns is read from the clerk's world each
// time. months() calls look() before arrive(), because build() decides there whether he saves, and
// copyTo() before the client signs in.
class DailyPlayer {
public:
    // The clock is kept by reference and must outlive the player. The assets and tables are set
    // before the first request, which goes out with an empty token because the reply to it brings
    // the real one.
    explicit DailyPlayer(const Clock& clock) : clerk_(clock), clock_(clock) {
        clerk_.tell = [](const auto&...) {};
        clerk_.world.assets = "assets";
        clerk_.world.tables = localserver::Tables("assets/config");
        setUnknownAccounts(clerk_.world, clock.now(), UnknownAccounts::HaveNoLord);
        ask("IndexAction.index", {{"uid", uid}, {"name", uid}, {"pw", "x"}});
        // Read before the next request replaces answer_. From here on the token goes with each
        // request and is also the key under which state() finds the account.
        token_ = answer_["access_token"].text();
        ask("IndexAction.run", {{"lord", 1001}});
    }

    /// The first minutes of a visit.
    void arrive() {
        ask("IndexAction.run");
        takeGifts();
        spendCoins();
        // The flag comes from the last order that build() tried, in the look just before. While
        // the castle waits for resources, no soldiers are ordered.
        if (!isSaving_) trainSoldiers();
        climb();
        fightLords();
        spendStamina();
    }

    /// What can be done every few minutes.
    void look() {
        clerk_.lookAfter(token_, [](const auto&...) {});
        doTasks();
        openBag();
        // The keys are copied before the first request, so a request that changes the buildings
        // doesn't disturb the loop.
        for (const std::string& slot : keysOf(city().buildings()))
            ask("BuildingAction.win", {{"build_list", "[" + slot + "]"}});
        build();
        research();
        raiseHeroes();
        dressLord();
    }

    /// Takes what is left to take, and notes what has come to its end.
    void endDay(int day) {
        takeGifts();
        for (const char* action : {"HeroAction.militarySetAll", "HeroAction.militaryUpgrade"})
            askForEach(action, "hero_idu", state()["heroView"]["had"]);
        const Data& more = state()["more"];
        // Reports each end once, with its day. ended_ remembers it for the whole run, while news_
        // gathers it until the next row: a tower finished on day 9 appears as "tower 9" in the row
        // of day 14 and not again.
        const auto note = [&](const char* what, bool isOver) {
            if (isOver && !ended_.contains(what))
                news_ += text::of(news_.empty() ? "" : ", ", what, " ", day);
            if (isOver) ended_.insert(what);
        };
        note("main tasks", more["tasks"]["main"].text().empty());
        note("side tasks", more["tasks"]["growth"]["first"].text().empty());
        // A difficulty is over when nextStage() finds nothing, so stages in chapters that are not
        // open don't hold it back.
        for (const auto& [name, table, key] : {std::tuple("campaign", "barrier", "no_"),
                                               {"elite", "barrier_elite", "el_"},
                                               {"heroic", "barrier_hero", "he_"}})
            note(name, nextStage(table, key).empty());
        Caller caller = self();
        const Tower tower(caller);
        // The same floor 30 makes climb() pass on to the next tower, so the two numbers have to
        // change together.
        note("tower", std::ranges::all_of(std::initializer_list<const char*>{"DG1", "DG2", "DG3"},
                                          [&](const char* id) { return tower.bestFloor(id) == 30; }));
        note("research", areAllAtTop("brannock_technology", "lvRange", state()["techView"]["tech"]));
        note("talents", areAllAtTop("brannock_genius", "geniusLv", more["talents"]["genius"]));
        note("castle", city().levelOf("B1") == 30);
    }

    void printRow(int day, const std::string& dots) {
        const Data money = city().money(), lord = state()["lord"];
        // Asked before the printing below, which takes the rank from answer_.
        ask("Rank_View", {{"type", 1}});
        std::printf("%4d %6d %5d %8.0f %5d", day, int(city().levelOf("B1")), int(lord["lv"].whole()),
                    lord["sword"].number(), int(answer_["my_rank"].whole()));
        // In millions, under the headings from food to iron: 2,500,000 is printed as 2.50M. The
        // letter M fills the eighth place of the column.
        for (const char* code : {"R", "W", "S", "I"}) std::printf(" %7.2fM", money[code].number() / 1e6);
        std::printf(" %8.0f  ended: %s; dots: %s\n", money["D"].number(), news_.c_str(), dots.c_str());
        // Shows the row at once even when the output goes to a file or a pipe, as the next one may
        // take long.
        std::fflush(stdout);
        news_.clear();
    }

    // Deep copies, so that what the client's session changes stays in its world and the player
    // goes on from his own state. Nothing flows back. An account under the same token is replaced
    // on each day that gets a row, and other accounts in the target stay.
    void copyTo(World& world) const {
        world.shared = clerk_.world.shared.clone();
        for (const auto& [token, account] : clerk_.world.accounts)
            world.accounts[token] = {token, account.state.clone(), account.channel};
    }

private:
    using Fields = std::initializer_list<std::pair<const char*, Data>>;

    // Sends the token with the given fields and tells whether the server agreed. A refusal is an
    // ordinary result here, not an error. After a success refusal_ holds the word "success" too,
    // so it has to be compared with a reason and not tested for being empty.
    bool ask(const char* action, Fields fields = {}) {
        Data all = Data::map({{"access_token", token_}});
        for (const auto& [name, value] : fields) all.set(name, value);
        const Answer answer = clerk_.act(action, all, [](const auto&...) {});
        answer_ = answer.info;
        refusal_ = answer.msg;
        return refusal_ == "success";
    }

    /// The same for each entry of a table or of what he has.
    void askForEach(const char* action, const char* field, const Data& entries) {
        for (const std::string& key : keysOf(entries)) ask(action, {{field, key}});
    }

    Data& state() { return clerk_.world.accounts[token_].state; }
    // Holds the time of this call. Whoever needs the present after the clock has moved must make a
    // new one.
    Caller self() {
        return {clerk_.world, clock_.now(), &clerk_.world.accounts[token_], [](const auto&...) {},
                clerk_.tell};
    }
    /// Of the present. The caller stays, because a city asks him later.
    City city() {
        // Each call replaces the caller of the call before, so a City is meant for immediate use
        // and not for keeping.
        caller_.emplace(self());
        return City(*caller_);
    }
    Data rows(const char* table) { return clerk_.world.tables.rows(table); }
    Data bag() { return state()["bagView"]["item_list"]; }
    // Gives copies of the keys, so that callers can send requests that add or remove entries while
    // they go through them.
    static std::vector<std::string> keysOf(const Data& map) {
        std::vector<std::string> keys;
        for (const auto& [key, value] : map.entries()) keys.push_back(key);
        return keys;
    }

    // --- Tasks and gifts

    void doTasks() {
        // Up to five main tasks in one look. The id is read anew in each round because a claimed
        // reward can bring the next task. Only the reward decides whether to go on: a refused
        // acceptTask may just mean that the task was accepted before.
        for (int i = 0; i < 5; ++i) {
            const std::string main = state()["more"]["tasks"]["main"].text();
            ask("TaskAction.acceptTask", {{"id", main}});
            if (main == "MQ_100") ask("Guide_AutoCollectRes");
            if (!ask("TaskAction.getTaskReward", {{"id", main}})) break;
        }
        ask("TaskAction.acceptTask", {{"id", "BQ_30"}});
        ask("TaskAction.getTaskReward", {{"id", "BQ_30"}});
        // Reads the id anew each time and ends at the first refusal, so it relies on the server
        // not to pay the same reward twice.
        while (ask("TaskAction.getTaskReward", {{"id", state()["more"]["tasks"]["growth"]["first"]}})) {
        }
        askForEach("DailyTaskAction.getDailyTaskReward", "index", rows("task_daily"));
        askForEach("DailyTaskAction.openBox", "index", rows("task_daily_reward"));
        // Asks for the step after the stored one: with id 3 it asks for 4.
        ask("FeedAction.getAccumulateReward",
            {{"type", 1}, {"index", state()["more"]["welfare"]["online"]["id"].whole() + 1}});
    }

    void takeGifts() {
        ask("ArenaAction.getRankReward");
        // He doesn't look up which gifts exist or are due, but tries five requests for each
        // number, 500 in all, and lets the server refuse the rest.
        for (int index = 1; index <= 100; ++index) {
            ask("FeedAction.getNoobReward", {{"index", index}});
            ask("FeedAction.getAccuLoginReward", {{"index", index}});
            ask("FeedAction.getVipGift", {{"index", index}});
            for (const int type : {2, 3})
                ask("FeedAction.getAccumulateReward", {{"type", type}, {"index", index}});
        }
        for (const auto& [day, tasks] : rows("payment_sevenday_task").entries())
            for (const std::string& id : keysOf(tasks))
                ask("SevenTaskAction.getSevenTask", {{"flag", 1}, {"date", day}, {"id", id}});
        for (const auto& [id, chapter] : rows("barrier_chapter").entries())
            for (const std::string& star : keysOf(chapter["reward"]))
                ask("AttackAction.getDungeonReward",
                    {{"chapter", id}, {"star", star}, {"type", chapter["type"]}});
        for (const char* table : {"barrier", "barrier_elite", "barrier_hero"})
            askForEach("AttackAction.getBossReward", "index", rows(table));
        // The mails are named in two forms, for two requests. With mails a and b of one type and c
        // of another, ids becomes "a,b,c," with a comma at the end, while unread keeps a list for
        // each type. Rewards are asked for before the mails are marked as read.
        Data unread = Data::map();
        std::string ids;
        for (const auto& [type, mails] : state()["more"]["mails"].entries()) {
            unread.set(type, Data::list());
            for (const std::string& id : keysOf(mails)) {
                unread[type].append(id);
                ids += id + ",";
            }
        }
        ask("GET_MULTI_MAIL_REWARD", {{"mail", ids}});
        ask("ALL_MAIL_ISREAD", {{"mail_json", writeJson(unread)}});
        askForEach("APPLY_GUILD", "gid", clerk_.world.shared["guilds"]);
        ask("Help_All");
        ask("Open_All_Guild_Gift");
    }

    void openBag() {
        for (const auto& [item, count] : bag().entries()) {
            const std::int64_t type = rows("item")[item]["type"].whole();
            // Types 22 to 26 get a request of their own. The two requests after it are tried with
            // each item, whatever its type, because a refusal does no harm here.
            if (type >= 22 && type <= 26) ask("Use_All_Item", {{"itemId", item}, {"itemNum", count}});
            ask("ItemAction.openbag", {{"item_id", item}, {"item_num", count}});
            ask("LordAction.lvUp", {{"item_id", item}, {"item_num", count}});
        }
    }

    // --- The city

    /// Works end at once where that is free, and speed-ups go into the others. He rents the second queue.
    void build() {
        if (!city().record()["queue"]["2"] || !city().isFree("2"))
            ask("BuildingAction.buySecondQueue", {{"id", 1}});
        // Up to five works for each queue in one look. A work that can be ended at once leaves the
        // queue idle again for the next round. The order of the conditions matters: isIdle() may
        // first have to end the running work before order() can place another.
        for (const char* queue : {"1", "2"})
            for (int works = 0; works < 5 && isIdle(queue) && order(queue); ++works) {
            }
    }

    // More than a question: it spends speed-ups and tries to end the work before it tells whether
    // the queue is free. One piece of each SPD kind is offered while over 600 seconds remain, so a
    // work with 900 seconds left gets some and one with 500 gets none.
    bool isIdle(const char* queue) {
        const Data work = city().record()["queue"][queue];
        for (const auto& [item, count] : bag().entries())
            if (item.starts_with("SPD") && work["time"].number() > clock_.now() + 600)
                ask("Build_Use_Item", {{"item_id", item}, {"num_item", 1}, {"build_idu", work["build_idu"]}});
        ask("BuildingAction.freeBuild", {{"queue", queue}});
        return city().isFree(queue);
    }

    /// The castle first, for which he saves; then the lowest building.
    bool order(const char* queue) {
        // Decided anew with each order. build() comes here only for an idle queue, so while both
        // are busy the flag keeps its earlier value.
        isSaving_ = false;
        std::vector<std::pair<std::int64_t, std::string>> byLevel;
        for (const std::string& slot : keysOf(rows("building_pos"))) {
            const Data building = city().building(slot);
            if (building)
                byLevel.emplace_back(slot == "1" ? -1 : building["build_lv"].whole(), slot);
            else if (addBuilding(slot, queue))
                return true;
        }
        // Equal levels are sorted by the slot as text, so slot 12 comes before slot 5.
        std::ranges::sort(byLevel);
        for (const auto& [level, slot] : byLevel) {
            if (ask("BuildingAction.buildingUpgrade", {{"build_idu", slot}, {"queue", queue}})) return true;
            // refusal_ still belongs to the upgrade just tried. Only a castle refused for want of
            // resources stops the order, so that cheaper works don't use up what it needs. If it
            // is refused for another reason, the lower buildings get their turn.
            isSaving_ = level < 0 && refusal_ == "castle_resLack";
            if (isSaving_) return false;
        }
        return false;
    }

    bool addBuilding(const std::string& slot, const char* queue) {
        for (const auto& [id, level] : rows("building").entries()) {
            const std::string kind = level["build_id"].text();
            // The table has a row for each level of a kind. The rows of level 1 are enough to try
            // each kind once, and the city rules out those that don't fit the slot or have reached
            // their number.
            if (level["lv"].whole() != 1 || !city().isPlaceFor(kind, slot) || !city().hasRoomFor(kind))
                continue;
            if (ask("BuildingAction.add", {{"index", slot}, {"build_id", kind}, {"queue", queue}}))
                return true;
        }
        return false;
    }

    void research() {
        const Data levels = state()["techView"]["tech"];
        std::vector<std::pair<std::int64_t, std::string>> byLevel;
        for (const std::string& id : keysOf(rows("brannock_technology")["sourceData"]))
            byLevel.emplace_back(levels[id].whole(), id);
        // The least developed first, and a single order in each look. With levels 2, 0 and 1 he
        // first asks to raise the one at 0 to level 1, and goes on to the next only if that is
        // refused.
        std::ranges::sort(byLevel);
        for (const auto& [level, id] : byLevel)
            if (ask("Study_Technology", {{"tech_id", id}, {"tech_lv", level + 1}})) return;
    }

    void trainSoldiers() {
        for (const auto& [slot, building] : city().buildings().entries()) {
            const Data effect = city().row(building["build_id"].text(), city().level(slot))["effect"];
            // Buildings whose present level names no soldiers train none.
            if (!effect["soldier_id"].size()) continue;
            // The finished batch is collected before the next is ordered in the same building. The
            // spelling of the action is part of the request and must stay.
            ask("TRAIN_SOLDIER_FINSH", {{"build_idu", slot}});
            ask("TRAIN_SOLDIER", {{"build_idu", slot},
                                  {"soldier_id", effect["soldier_id"].values().front()},
                                  {"num_soldier", effect["every_soldier_limit"]}});
        }
    }

    // --- Heroes and the lord

    void raiseHeroes() {
        // Type 3 is tried only when type 1 is refused, and the loop ends once both are refused in
        // the same round.
        while (ask("FeedAction.lottery", {{"type", 1}}) || ask("FeedAction.lottery", {{"type", 3}})) {
        }
        askForEach("HeroAction.summonHero", "hero_id", rows("hero_unlock"));
        std::vector<std::string> best = bestHeroes();
        ask("BuildingAction.expPoolView");
        // Kept here because the requests below replace answer_.
        const Data pool = answer_["produce"];
        // From the weakest of the best heroes upwards, until one may take the experience. any_of
        // stops at the first success, so the pool goes to a single hero.
        std::ranges::any_of(best | std::views::reverse, [&](const std::string& weakest) {
            return ask("BuildingAction.expPoolUse", {{"hero_idu", weakest}, {"cost", pool}});
        });
        for (const std::string& id : best) {
            while (ask("HeroAction.lvUpStar", {{"hero_idu", id}})) {
            }
            for (const auto& [item, count] : bag().entries())
                if (item.starts_with("EXPH"))
                    ask("HeroAction.lvUp", {{"hero_idu", id}, {"item_id", item}, {"item_num", 1}});
            // Missing pieces are combined first, then put on, and the promotion comes last, so
            // that one look can do all three.
            for (const std::string& item : missingItems(id))
                ask("HeroAction.onePointCombine", {{"item_id", item}, {"item_num", 1}});
            ask("HeroAction.militarySetAll", {{"hero_idu", id}});
            ask("HeroAction.militaryUpgrade", {{"hero_idu", id}});
        }
        // Last, because the steps above change how strong the heroes are.
        lineUp();
    }

    /// The strongest stand in the first preset, which fights his battles and counts for his power.
    void lineUp() {
        Caller caller = self();
        Data places = Data::map();
        for (const Squad& squad : Formations(caller).strongest()) {
            // Heroes with a range of 1 get position 0, all others position 1.
            const bool isMelee = rows("hero")[squad.hero]["range"].whole() == 1;
            places.set(text::of(squad.place), Data::map({{"heroidu", squad.hero},
                                                         {"soldier_id", squad.soldier},
                                                         {"hero_pos", isMelee ? 0 : 1}}));
        }
        ask("AttackAction.setFormation", {{"type", 0}, {"form", 1}, {"form_json", writeJson(places)}});
    }

    std::vector<std::string> bestHeroes() {
        std::vector<std::pair<double, std::string>> heroes;
        for (const auto& [id, hero] : state()["heroView"]["had"].entries())
            heroes.emplace_back(-hero["sword"].number(), id);
        std::ranges::sort(heroes);
        std::vector<std::string> ids;
        for (const auto& [sword, id] : heroes) ids.push_back(id);
        // The minimum keeps resize from adding empty ids when he has fewer than six heroes.
        ids.resize(std::min<std::size_t>(ids.size(), 6));
        return ids;
    }

    /// What the hero's next rank wants and the bag lacks.
    std::vector<std::string> missingItems(const std::string& id) {
        const Data hero = state()["heroView"]["had"][id];
        // The row is named after the hero and his present rank: H1 at rank 2 reads "H1_2".
        const Data rank = rows("hero_military")[text::of(id, "_", hero["military_lv"].whole())];
        std::vector<std::string> items;
        for (int slot = 1; slot <= rankSlots; ++slot)
            if (const std::string item = rank[text::of("pos_", slot)].text();
                !item.empty() && !Heroes::isWorn(hero, slot) && !bag()[item])
                items.push_back(item);
        return items;
    }

    void dressLord() {
        // Comes before the forging, which reads the worn pieces anew and so includes those just
        // put on.
        askForEach("LordAction.setLordEquip", "equip_idu", state()["lord"]["equip_bag"]);
        for (const auto& [position, piece] : state()["lord"]["equip_on"].entries())
            for (const int type : {1, 2})
                ask("BuildingAction.doForging",
                    {{"type", type}, {"where", 1}, {"position", position}, {"equip_idu", piece["eq_idu"]}});
        for (const std::string& id : keysOf(rows("brannock_genius")["geniusLv"]))
            ask("Study_Talent", {{"genius_id", id}, {"max", 1}});
    }

    bool areAllAtTop(const char* table, const char* ranges, const Data& levels) {
        // The ranges name what must be at the top, so an entry that has no level yet is checked
        // too. Tops of 10 and 5 with levels 10 and 4 give false.
        return std::ranges::all_of(rows(table)[ranges].entries(), [&](const auto& range) {
            return levels[range.first].whole() >= range.second["maxLv"].whole();
        });
    }

    // --- Battles

    /// By his own casts, as with the switch of automatic battle.
    bool fight(BATTLE_TYPE type, Fields fields) {
        // The same fields go into both requests: the first brings the battle's record, the second
        // hands in its statistics. The result is true only for a win that the server confirms, so
        // a refusal and a defeat look alike to the callers. It bypasses ask() and leaves answer_
        // and refusal_ as they were.
        Data all = Data::map({{"access_token", token_}, {"pk_type", int(type)}});
        for (const auto& [name, value] : fields) all.set(name, value);
        const Answer offer = clerk_.act("AttackAction.attackPreInfo", all, [](const auto&...) {});
        if (offer.msg != "success") return false;
        // Held in a variable because the battle works with these tables until its end.
        const auto tables = clerk_.world.tables.forBattle();
        battle::BattleBase battle(tables, battle::readBattleRecord(offer.info, *tables).record);
        while (!battle.checkEnd()) {
            // Casts are considered on every thirtieth frame, before that frame is played.
            if (battle.frameIndex() % 30 == 0) battle.autoBattle();
            battle.mainLoop();
        }
        battle.runToEnd();
        all.set("attack_json", writeJson(battle.statistics().getData()));
        const Answer verdict = clerk_.act("AttackAction.attack", all, [](const auto&...) {});
        return verdict.msg == "success" && verdict.info["win"].whole() == 1;
    }

    void climb() {
        ask("DnfAction.exitDnf");
        for (const char* id : {"DG1", "DG2", "DG3"}) {
            Caller caller = self();
            // Finished towers are passed over, and the return below ends the visit after the first
            // unfinished one.
            if (Tower(caller).bestFloor(id) == 30) continue;
            ask("DnfAction.view", {{"type", id}});
            ask("DnfAction.rushDnf", {{"type", id}});
            // Each round begins with grade 3 and goes down only after a defeat or a refusal. A win
            // at any grade starts the next round, and the climb ends when all three fail in a row.
            while (std::ranges::any_of(std::initializer_list<int>{3, 2, 1}, [&](int grade) {
                return fight(BATTLE_TYPE::PVE_DNF, {{"dc_lv", grade}});
            })) {
            }
            return;
        }
    }

    void fightLords() {
        while (fight(BATTLE_TYPE::PVE_ANCIENT_EP, {})) ask("AttackExpeditionAction.themeOpenBox");
        // Each arena is viewed up to five times. After a win the list is fetched anew, since the
        // places may have changed. If no opponent is beaten, the next view tries again. fight()
        // doesn't touch answer_, which still holds the list.
        for (const auto& [view, opponents, type] :
             {std::tuple("AttackArenaAction.viewArena", "list_rank", BATTLE_TYPE::PVP_ARENA),
              {"ArenaAction.view", "pk_list", BATTLE_TYPE::PVP_CROSS_ARENA}})
            for (int i = 0; i < 5 && ask(view); ++i)
                for (const std::string& place : keysOf(answer_[opponents]))
                    if (fight(type, {{"rank", place}})) break;
    }

    void spendCoins() {
        ask("DnfAction.viewShop");
        for (const Data& offer : answer_["store_id_list"].values())
            ask("DnfAction.buyItem", {{"id", offer["id"]}});
        // One piece of each good in a visit, in the order of the table, so early goods get the
        // coins first when they are short.
        for (const auto& [buy, table] : {std::pair("AttackArenaAction.buyItem", "arena_store"),
                                         {"ArenaAction.buyItem", "cross_arena_store"}})
            for (const auto& [page, goods] : rows(table).entries())
                for (const Data& good : goods.values())
                    ask(buy, {{"page", page}, {"itemid", good["item"]}, {"buy_num", 1}});
    }

    /// The first stage that is not cleared, whatever lord its chapter asks for.
    std::string nextStage(const char* table, const char* key) {
        Caller caller = self();
        const Data cleared = campaignOf(caller)["dungeon"][key];
        // Stages of chapters that aren't open are passed over. The empty result therefore means
        // that nothing is left in the open ones, which endDay() takes for the end of the
        // difficulty.
        for (const auto& [id, stage] : rows(table).entries())
            if (!cleared[id] && rows("barrier_chapter")[stage["chapter"].text()]["open"].whole() == 1)
                return id;
        return {};
    }

    void spendStamina() {
        for (const auto& [item, count] : bag().entries())
            if (item.starts_with("PW"))
                ask("LordAction.addLordStamina", {{"item_id", item}, {"item_num", 1}});
        int type = 0;
        for (const auto& [table, key] :
             {std::pair("barrier", "no_"), {"barrier_elite", "el_"}, {"barrier_hero", "he_"}}) {
            // Counts along with the list above, so its order gives the types: 1, 2 and 3.
            ++type;
            // Finds the next stage anew after each win. The level is checked first, so a stage
            // that asks for a higher lord ends the loop without a battle, as does a defeat or a
            // refusal.
            const auto goOn = [&] {
                const std::string next = nextStage(table, key);
                return rows(table)[next]["lord_lv"].whole() <= state()["lord"]["lv"].whole() &&
                       fight(BATTLE_TYPE::PVE_DUNGEON, {{"index", next}, {"type", type}});
            };
            while (goOn()) {
            }
        }
        // The stamina left after the new stages goes into cleared ones that drop what the best
        // heroes lack.
        std::set<std::string> wanted;
        for (const std::string& id : bestHeroes())
            for (const std::string& item : missingItems(id)) addWithParts(item, 1, wanted);
        const PackedColumns rewards(rows("barrier_reward"));
        for (const auto& [stage, number] : rewards.keys().entries()) {
            // The start of the id gives the type used above: BRE3_2 is 2, BRH3_2 is 3 and BR3_2 is
            // 1.
            const int difficulty = stage.starts_with("BRE") ? 2 : stage.starts_with("BRH") ? 3 : 1;
            const bool drops =
                std::ranges::any_of(rewards.row(stage)["reward"].values(),
                                    [&](const Data& drop) { return wanted.contains(drop["item"].text()); });
            for (int i = 0; drops && i < 3; ++i) again(stage, difficulty);
        }
        // What is still left goes into one fixed stage, until neither a rush nor a fight succeeds.
        while (again("BR1_4", 1)) {
        }
    }

    void addWithParts(const std::string& item, std::int64_t count, std::set<std::string>& items) {
        // Enough in the bag means that neither the item nor its parts are wanted. If an item needs
        // 3 of a part and the bag holds 1, both are added, and then whatever that part is made of.
        // The recipes must not lead back to themselves, or this wouldn't end.
        if (bag()[item].whole() >= count) return;
        items.insert(item);
        for (const auto& [part, need] : rows("hero_mr")[item]["need_item"].entries())
            addWithParts(part, need.whole(), items);
    }

    bool again(const std::string& stage, int type) {
        // The rush is tried first, and the battle is played out only where it is refused.
        return ask("AttackAction.rushDungeon", {{"index", stage}, {"type", type}, {"times", 1}}) ||
               fight(BATTLE_TYPE::PVE_DUNGEON, {{"index", stage}, {"type", type}});
    }

    Clerk clerk_;
    const Clock& clock_;
    std::string token_, refusal_, news_;
    // The reply to the latest ask(), replaced by the next one.
    Data answer_;
    // Lives here and not in city(), whose result goes on using it after the return.
    std::optional<Caller> caller_;
    std::set<std::string> ended_;
    bool isSaving_ = false;  ///< for the next castle
};

/// The red dots behind the main screen's buttons, with their counts.
std::string litDots() {
    // Reads the counts that the client holds at this moment, so it has to be signed in and have
    // had time to load them. The list refers to the tips themselves. Lit ones are joined as in
    // "mail 3, arenas 1", and the result is empty if there are none.
    RedTips& tips = *gRedTips;
    const LordTips& lord = tips.lord;
    const GuildTips& guild = tips.guild;
    const WelfareTips& rewards = tips.welfare;
    std::string lit;
    for (const auto& [name, tip] :
         std::initializer_list<std::pair<const char*, const RedTip&>>{{"talents", lord.talentData},
                                                                      {"name", lord.needChangeName},
                                                                      {"equipment", lord.equipData},
                                                                      {"suits", lord.suitData},
                                                                      {"gems", lord.gemData},
                                                                      {"mounts", lord.mountData},
                                                                      {"heroes", tips.hero.totalNums},
                                                                      {"guild's help", guild.helpNums},
                                                                      {"guild's gifts", guild.giftNums},
                                                                      {"applicants", guild.applyNums},
                                                                      {"guild's board", guild.msgNums},
                                                                      {"rallies", guild.massAttack},
                                                                      {"rallies against", guild.massDefense},
                                                                      {"mail", tips.mail.totalNums},
                                                                      {"level gifts", rewards.levelGift},
                                                                      {"first days", rewards.newPlayerGift},
                                                                      {"daily tasks", rewards.taskDaily},
                                                                      {"login", rewards.rewardLogins},
                                                                      {"invitations", rewards.inviteFriend},
                                                                      {"vip", rewards.vipGift},
                                                                      {"month card", rewards.monthGift},
                                                                      {"gift code", rewards.giftCode},
                                                                      {"arenas", tips.activity.arenaNums},
                                                                      {"campaign", tips.campaign.totalNums},
                                                                      {"seven days", tips.sevenDays[0]},
                                                                      {"achievements", tips.achievementNums}})
        if (tip.get() > 0) lit += text::of(lit.empty() ? "" : ", ", name, " ", tip.get());
    return lit;
}

struct Habit {
    std::vector<int> hours;  ///< at which he comes, each day
    double visit;            ///< seconds
};
// Three visits of 25 minutes make 75 minutes a day, against 60 in the evening.
const Habit threeTimes{{8, 13, 20}, 1500}, evenings{{20}, 3600};

void months(benchmark::State& state, const Habit& habit) {
    const std::set<int> shown{1, 3, 7, 14, 30, 45, 60};
    // The set is sorted, so its last entry is day 60. A brief run ends after day 1, which is among
    // the shown days and so still prints a row.
    const int lastDay = Stage::isBrief() ? 1 : *shown.rbegin();
    for (auto _ : state) {
        TestGame game;
        // A time that has already passed leaves the clock where it is.
        const auto waitUntil = [&](double time) { game.clock.pass(std::max(0.0, time - game.clock.now())); };
        constexpr double hour = 3600, betweenLooks = 300;
        const std::int64_t before = dayOf(game.clock.now());
        // Day 1 is the day after the game's start. He signs up at eight in the morning, so his
        // first day is nearly whole.
        waitUntil(double(startOfDay(before + 1)) + 8 * hour);
        // Shares the game's clock, so time passed for the client also passes for him. Declared
        // after the game, he is destroyed before the clock is.
        DailyPlayer player(game.clock);
        std::printf("%4s %6s %5s %8s %5s %8s %8s %8s %8s %8s\n", "day", "castle", "lord", "power", "place",
                    "food", "wood", "stone", "iron", "diamonds");
        for (int day = 1; day <= lastDay; ++day) {
            for (const int at : habit.hours) {
                waitUntil(double(startOfDay(before + day)) + at * hour);
                // The look settles finished works and decides about saving before arrive() spends
                // anything.
                player.look();
                player.arrive();
                // A visit of 1500 seconds has five more looks, one of 3600 has twelve.
                for (double left = habit.visit; left > 0; left -= betweenLooks) {
                    game.clock.pass(betweenLooks);
                    player.look();
                }
            }
            player.endDay(day);
            if (!shown.contains(day)) continue;
            // Only days with a row pay for a client session. The copy comes before the login, so
            // that the client finds the player's present state.
            game.server.with([&](World& world) { player.copyTo(world); });
            game.login(uid);
            game.pass(5s);
            player.printRow(day, litDots());
            // Leaves the client at the login screen, where the next shown day begins.
            gApp->returnToLogin();
            game.pass(1s);
        }
    }
}

}  // namespace

// A single iteration, since one run already covers all the days and prints the whole table.
BENCHMARK_CAPTURE(months, threeTimes, threeTimes)->Iterations(1)->Unit(benchmark::kSecond);
BENCHMARK_CAPTURE(months, evenings, evenings)->Iterations(1)->Unit(benchmark::kSecond);
