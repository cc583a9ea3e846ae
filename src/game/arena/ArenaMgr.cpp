/*
 * Sends the requests of an arena and keeps what the answers bring. A public method calls send,
 * which picks the action name of kind_, drops refused answers and passes granted ones to a lambda.
 * The lambda writes the record first and fires the signals afterwards, so that listeners read the
 * new state. Battles go through gBattleMgr instead and lead back here by their wayBack. info_ is
 * empty until openArenaView has been answered, so the lambdas that change it test it first.
 */
#include "game/arena/ArenaMgr.h"

#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "core/player/FunctionUnlock.h"
#include "core/player/NewDay.h"
#include "core/player/SessionStart.h"
#include "game/arena/ArenaMessages.h"
#include "game/arena/ArenaRankMessages.h"
#include "game/arena/ArenaViewMessages.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/UserLordMgr.h"
#include "game/stage/UserBattleMgr.h"
#include "net/http/GrantedRequest.h"
#include "ui/prompts/Prompts.h"
#include "ui/rewards/RewardMessages.h"

#include <algorithm>

namespace {

const ModuleRow<ArenaMgr> row{11, "ArenaMgr", "app.arena.ArenaMgr"};

void answerOthers(const Scope& session) {
    gQuestions->answer<IsArenaRankAbove>(session, [](const auto& asked) {
        const int own = gArenaMgr->info().my_info.rank;
        // Strictly better: with an own rank of 20, a question about 20 is answered with no. A rank
        // of 0 or less is never above another.
        return own > 0 && own < asked.rank;
    });
    gEvent->addTaskListener<NewDay>(session, [](const auto&) {
        // Both flags are set before the event goes out, so a listener that asks bolAdmiredTimes at
        // once sees the 1 it tests for.
        for (const char* mayAdmire : {"arena_red", "cross_arena_red"})
            gUser->getModuleData("actorInfo").set(mayAdmire, 1);
        gEvent->dispatchTaskEvent(ArenaAdmired{});
    });
}
const SessionStart answers("arena", {answerOthers});

using ActionName = const char* ArenaKind::*;

// The action name is a compile-time constant of the request type, so one arena and one member of
// ArenaKind make a type of their own.
template <bool allServers, ActionName name>
struct ArenaAction {
    static constexpr auto action = arenaKind(allServers).*name;
    Data given;
    Data fields() const { return given; }
    using Answer = Data;
};

/// Books what the server has sold, and tells it as counts by item.
Data bookGoods(const Data& info) {
    // Repeated ids add up: two pieces with the same id are told as a count of 2.
    Data goods = Data::map();
    const auto add = [&](const std::string& id, double count) { goods.set(id, goods[id].number() + count); };
    for (const auto& [idu, piece] : info["equip_list"].entries()) {
        gLordMgr->equipment.setLordEquipInBag(idu, LordEquip::BagChange::Gained, piece["id"].text());
        add(piece["id"].text(), 1);
    }
    // The single item counts only when the answer has no equipment list, so one purchase isn't
    // booked in both ways.
    if (!info["equip_list"] && info["item"]) {
        gItemMgr->addItem(info["item"].text(), info["itemnum"].number());
        add(info["item"].text(), info["itemnum"].number());
    }
    return goods;
}

}  // namespace

// kind_ is known at run time, but the action is a template argument, hence the two branches that
// differ in nothing else. A refused answer ends in isGranted and never reaches take, which keeps
// the records as they were.
template <const char* ArenaKind::*name>
void ArenaMgr::send(Data fields, Take take, bool mask) {
    const auto answered = [take = std::move(take)](const auto& reply) {
        if (!isGranted(reply)) return;
        take(reply.answer, reply.time);
    };
    if (kind_.allServers)
        gNetwork->request(scope(), ArenaAction<true, name>{std::move(fields)}, answered, {.mask = mask});
    else
        gNetwork->request(scope(), ArenaAction<false, name>{std::move(fields)}, answered, {.mask = mask});
}

// --- The arena

const ArenaInfo& ArenaMgr::info() const {
    // Gives callers a valid reference before the first answer. Code that writes must use info_
    // itself.
    static const ArenaInfo none{};
    return info_ ? *info_ : none;
}

/// A screen that opens draws itself from the record, so those that are open hear of it first.
void ArenaMgr::openArenaView(Scoped<> arrived, bool noOpen, bool mask) {
    const auto take = [this, arrived, noOpen](const Data& info, double time) {
        info_ = ArenaInfo::read(info, time);
        tookView();
        viewed();
        arrived();
        if (!noOpen) openMain();
    };
    send<&ArenaKind::view>(Data::map(), take, mask);
}

void ArenaMgr::openMain() const { openView(ArenaMain{}); }

void ArenaMgr::refreshRank() {
    send<&ArenaKind::refreshRank>(Data::map(), [this](const Data& info, double time) {
        // The list may come under either key. Without one, or without a record to put it in, the
        // answer is ignored.
        const Data opponents = info["list_rank"] ? info["list_rank"] : info["pk_list"];
        if (!info_ || !opponents) return;
        info_->opponents = ArenaInfo::readOpponents(opponents);
        // The server sends a remaining time, kept as a moment: an answer at 1000 with 30 left
        // gives 1030, and a negative rest counts as 0.
        info_->refresh = time + std::max(0.0, info["refresh_time"].number());
        kind_.allServers ? viewed() : opponentsChanged();
    });
}

int ArenaMgr::attemptPrice() const {
    // The table is looked up by the attempts already bought; where it has no price, the one that
    // the server sent last applies.
    return getPriceByNum(*kind_.prices, info().own.buy_num).value_or(info().need_diamond);
}

void ArenaMgr::BuyTimes(Scoped<> bought) {
    send<&ArenaKind::buyTimes>(Data::map(), [this, bought](const Data& info, double) {
        if (!info_) return;
        info_->own.attack_num = int(info["attack_num"].whole());
        // Counted here, while the other values come from the answer. attemptPrice reads it, so it
        // must rise before standingChanged.
        ++info_->own.buy_num;
        info_->need_diamond = int(info["need_diamond"].whole());
        info_->can_buy = info["can_buy"].whole() == 1;
        standingChanged();
        bought();
    });
}

void ArenaMgr::refreshWaitTime() {
    send<&ArenaKind::cancelTime>(Data::map(), [this](const Data&, double) {
        // judgeChallenge compares coolDown with the present time, so 0 means that the rest is
        // over.
        if (info_) info_->coolDown = 0;
        standingChanged();
    });
}

// --- Battles

void ArenaMgr::Attack(int rank, std::optional<std::string> strF, Scoped<bool> answered) {
    // The way back calls openArenaView, so the arena is fetched again after the battle and shows
    // its new ranks.
    gBattleMgr->startBattleToServer({.battle_type = kind_.battleType,
                                     .b_id = text::of(rank),
                                     .form_json = std::move(strF),
                                     .autoFightLock = true,
                                     .wayBack = {.opens = [this] { openArenaView(); }}},
                                    std::move(answered));
}

void ArenaMgr::PlayBack(const std::string& pk_key) {
    // The logs are requested once the arena's record is there; the main screen opens in the same
    // step, and logsAsked follows with the second answer.
    const auto openLog = [this] { openArenaView({scope(), [this] { OpenArenaLog(); }}); };
    gBattleMgr->pkPlayBack(
        {.battle_type = kind_.battleType, .pk_key = pk_key, .wayBack = {.opens = openLog}});
}

// --- Ranking

void ArenaMgr::openRankList(std::optional<int> page) {
    send<&ArenaKind::arenaRank>(Data::map({{"page", page}}), [this, page](const Data& info, double) {
        ArenaRanking fresh = ArenaRanking::read(info);
        // Must be read before the merge, which would bring in lower ranks from pages loaded
        // earlier.
        const int first = fresh.rank.empty() ? 0 : fresh.rank.begin()->first;
        // With rows 1 to 10 known and 8 to 12 arriving, 8 to 12 are the new ones and 1 to 7 are
        // carried over.
        fresh.rank.merge(ranking_.rank);  // keeps the new row of two
        ranking_ = std::move(fresh);
        if (info_) info_->my_info.rank = ranking_.myRank;
        rankingChanged(first);
        // A further page merely extends the list; a request for the first one also announces that
        // the ranking was asked for.
        if (page.value_or(0) == 0) rankingAsked();
    });
}

void ArenaMgr::AdmireHero(int rank) {
    send<&ArenaKind::topAdmired>(Data::map({{"rank", rank}}), [this](const Data& info, double) {
        for (const auto& [id, count] : info["item_list"].entries()) gItemMgr->addItem(id, count.number());
        openView(GainReward{info["item_list"].clone()});
        const int admired = int(info["rank"].whole());
        // Searched with find, since the admired player's row may not be loaded and operator[]
        // would add an empty one.
        if (const auto row = ranking_.rank.find(admired); row != ranking_.rank.end())
            row->second.gain_admired = int(info["rank_admired"].whole());
        // Counted before the event and the signal, so that both find the player's right to admire
        // already used.
        countAdmiration();
        gEvent->dispatchTaskEvent(ArenaAdmired{});
        rankingChanged(admired);
    });
}

void ArenaMgr::countAdmiration() const {
    Data actor = gUser->getModuleData("actorInfo");
    // Raises 1 to 2, and bolAdmiredTimes accepts nothing but 1. The new day sets it back.
    actor.set("arena_red", actor["arena_red"].whole() + 1);
}

bool ArenaMgr::bolAdmiredTimes() const {
    return functions::boolUnlock("ARENA") && gUser->getModuleData("actorInfo")["arena_red"].whole() == 1;
}

// --- Logs

void ArenaMgr::takeLogs(const Data& info, double time) {
    // Shared by OpenArenaLog and loadLogs, which differ in the mask and in logsAsked.
    logs_ = ArenaLogs::read(info, time);
    logsChanged();
}

void ArenaMgr::OpenArenaLog() {
    send<&ArenaKind::arenaLog>(Data::map(), [this](const Data& info, double time) {
        takeLogs(info, time);
        logsAsked();
    });
}

void ArenaMgr::loadLogs() {
    send<&ArenaKind::arenaLog>(
        Data::map(), [this](const Data& info, double time) { takeLogs(info, time); }, /*mask=*/false);
}

// --- Shop

void ArenaMgr::enterShop(int page, bool overArena) {
    const auto show = [this, page] {
        openView(ArenaShop{.allServers = kind_.allServers, .tab_index = page});
    };
    // Two requests in a row: the arena's record, then the purchases, whose answer opens the shop
    // page. The last argument is noOpen, hence the negation of overArena.
    openArenaView({scope(), [this, show] { OpenShop({scope(), show}); }}, !overArena);
}

void ArenaMgr::takePurchases(const Data& info, double time) {
    purchases_ = ArenaPurchases::read(info, time);
    purchasesChanged();
}

void ArenaMgr::loadPurchases() {
    send<&ArenaKind::arenaStore>(
        Data::map(), [this](const Data& info, double time) { takePurchases(info, time); }, /*mask=*/false);
}

void ArenaMgr::OpenShop(Scoped<> arrived) {
    // The purchases are stored before arrived runs, because enterShop opens the shop there.
    send<&ArenaKind::arenaStore>(Data::map(), [this, arrived](const Data& info, double time) {
        takePurchases(info, time);
        arrived();
        shopAsked();
    });
}

bool ArenaMgr::BuyItem(int page, const ArenaGoodRow& good, int count) {
    // Page 1 is paid from scores, other pages from scores2. Three goods at 200 need 600 points,
    // and exactly 600 suffice.
    if (pointsFor(page) < double(count) * good.need_score) {
        showMsg("msg_code_809");
        return false;
    }
    const Data fields = Data::map({{"page", page}, {"itemid", good.item}, {"buy_num", count}});
    // The item id is copied, since good is a reference that may be gone when the answer comes.
    send<&ArenaKind::buyItem>(fields, [this, item = good.item](const Data& info, double) {
        purchases_.buy_num[item] = int(info["buy_num"].whole());
        // Points are replaced only if the answer names them, so a purchase with one kind leaves
        // the other untouched.
        if (info_ && info["scores"]) info_->own.scores = info["scores"].number();
        if (info_ && info["scores2"]) info_->own.scores2 = info["scores2"].number();
        // Booked before the signals, so that a listener finds the goods in the bag.
        const Data goods = bookGoods(info);
        purchasesChanged();
        standingChanged();
        bought(goods);
    });
    // True says that the request went out, not that the server granted it; bought tells that.
    return true;
}
