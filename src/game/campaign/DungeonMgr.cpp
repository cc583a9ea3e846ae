/*
 * Holds the client's copy of the campaign record and sends the reset, sweep and claim requests,
 * which touch that copy only after a granted answer. The request structs name an action and build
 * its fields; the methods send them, book the answer into the record, bag, lord and heroes, emit
 * changed and tell the caller last. Battles arrive through attackDungeonCallback and share
 * bookGains with sweeps. Where stars or boxes move, the badges are recomputed before changed goes
 * out.
 */
#include "game/campaign/DungeonMgr.h"

#include "base/Record.h"
#include "core/language/LangManager.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "core/player/LoginData.h"
#include "core/player/NewDay.h"
#include "core/player/SessionStart.h"
#include "game/activity/NewServerCoefficientTable.h"
#include "game/campaign/CampaignMessages.h"
#include "game/campaign/ChapterBadges.h"
#include "game/campaign/DropItems.h"
#include "game/campaign/MisteryBoxMgr.h"
#include "game/campaign/StageClearedMessages.h"
#include "game/campaign/StageRuleTables.h"
#include "game/hero/HeroMgr.h"
#include "game/items/ItemActions.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/UserLordMgr.h"
#include "game/task/ChallengeMessages.h"
#include "game/vip/VipMgr.h"
#include "net/http/GameNetwork.h"
#include "net/http/GrantedRequest.h"
#include "ui/prompts/Prompts.h"
#include "ui/rewards/RewardMessages.h"

#include <algorithm>
#include <cmath>

namespace {

const ModuleRow<DungeonMgr> row{9, "dungeonMgr", "app.Mgr.DungeonMgr", AtLogin::Yes};

// The questions about unlocked and cleared stages build progress() anew each time, so they follow
// the current record; until it arrives, the empty copy makes a stage count as not cleared.
void answerOthers(const Scope& session) {
    gQuestions->answer<IsStageUnlocked>(session, [](const auto& asked) {
        return gDungeonMgr->progress().bolStageUnlock(asked.stage.text());
    });
    gQuestions->answer<IsStageCleared>(
        session, [](const auto& asked) { return gDungeonMgr->progress().boolClearStage(asked.stage); });
    gQuestions->answer<ChapterOfStage>(
        session, [](const auto& asked) { return barrier::getConfigById(asked.stage_id).chapter; });
    gQuestions->answer<HeroExpOfStage>(
        session, [](const auto& asked) { return barrier_reward::getHeroExpById(asked.stage_id); });
    gQuestions->answer<HeroLvUpInfo>(session, [](const auto&) { return gDungeonMgr->getHeroLvUpInfo(); });
    gQuestions->obey<SetHeroLvUpInfo>(session,
                                      [](const auto& order) { gDungeonMgr->setHeroLvUpInfo(order.levels); });
    gQuestions->obey<SetLastStageBattleData>(
        session, [](const auto& order) { gDungeonMgr->setLastStageBattleData(order.data); });
    gQuestions->obey<AttackDungeonCallback>(
        session, [](const auto& battle) { gDungeonMgr->attackDungeonCallback(battle); });
    gQuestions->obey<CheckAllChapterRewards>(session, [](const auto&) { gDungeonMgr->updateBadges(); });
}
const SessionStart answers("campaign", {answerOthers});

struct DungeonView {
    static constexpr auto action = "AttackAction.dungeonView";
    using Answer = Data;
};

Data addressOf(const std::string& stage) {
    return Data::map({{"index", stage}, {"type", barrier::getConfigById(stage).type}});
}

struct RushDungeon {
    static constexpr auto action = "AttackAction.rushDungeon";
    std::string index;
    int times = 1;
    Data fields() const {
        Data fields = addressOf(index);
        fields.set("times", times);
        return fields;
    }
    using Answer = Data;
};

struct ResetDungeon {
    static constexpr auto action = "AttackAction.resetDungeon";
    std::string index;
    Data fields() const { return addressOf(index); }
    struct Answer {};
};

struct BoxAction {
    using Answer = Amounts<double>;
    static Answer read(const Data& info) { return readDrops(info["reward_list"]); }
};

struct GetDungeonReward : BoxAction {
    static constexpr auto action = "AttackAction.getDungeonReward";
    std::string chapter;
    int star = 0;
    Data fields() const {
        return Data::map(
            {{"type", barrier_chapter::getConfigById(chapter).type}, {"chapter", chapter}, {"star", star}});
    }
};

struct GetBossReward : BoxAction {
    static constexpr auto action = "AttackAction.getBossReward";
    std::string index;
    Data fields() const { return Data::map({{"index", index}}); }
};

/// Stamina and rating are applied with every answer.
void updateLordInfo(const Data& info) {
    if (const auto lv = info["lord_lv"].asWhole()) gLordMgr->setLordLv(static_cast<int>(*lv));
    if (const auto exp = info["lord_exp"].asWhole()) gLordMgr->experience.setLordExp(*exp);
}

// Takes the first hero entry that carries vip_add_exp and ignores the rest: entries with none, 5
// and 7 give 5, not 12. Without such an entry it is 0.
double vipExpOf(const Data& heroList) {
    for (const Data& hero : heroList.values())
        if (const auto exp = hero["vip_add_exp"].asNumber()) return *exp;
    return 0;
}

/// An answer as the tasks count it.
Data reportOf(const Data& info, const std::string& stage, DUNGEON_TYPE type) {
    // A clone keeps the fields that are set here and by the caller out of the answer itself. An
    // answer that is no map starts an empty report.
    Data report = info.isMap() ? info.clone() : Data::map();
    report.set("stage_id", stage);
    report.set("dungeon_type", type);
    return report;
}

}  // namespace

// --- The record

void DungeonMgr::init() {
    // Chapters unlock by the lord's level, so a level-up can change badges although the record
    // stays the same.
    gEvent->addTaskListener<LORD_LVUP>(scope(), [this](const auto&) { updateBadges(); });
    gEvent->addTaskListener<NewDay>(scope(), [this](const auto&) {
        // Only attempts and resets belong to the day. Stars and claimed boxes stay, so the badges
        // need no update.
        record_.dayoff.clear();
        changed();
    });
}

void DungeonMgr::onLogin(const LoginData& login, Done) {
    // A repeated login keeps the record that is already here. After a refused request _bLogin is
    // still false, so the next login asks again.
    if (_bLogin) return;
    if (const Data section = login.sections["dungeonView"]) return onLoginCallback(section);
    gNetwork->request(scope(), DungeonView{}, [this](const auto& reply) {
        if (isGranted(reply)) onLoginCallback(reply.answer);
    });
}

void DungeonMgr::onLoginCallback(const Data& dungeonView) {
    // Set before the announcement, so that listeners of changed find hasRecord() true.
    _bLogin = true;
    record_ = DungeonRecord::read(dungeonView);
    announceChange();
}

void DungeonMgr::announceChange() {
    updateBadges();
    changed();
}

void DungeonMgr::updateBadges() const {
    const DungeonProgress rules = progress();
    checkAllStarReward(rules);
    checkAllBossReward(rules);
}

DungeonProgress DungeonMgr::progress() const {
    const auto vip = [](const char* effect) {
        return static_cast<int>(gVipMgr->getVipEffect(effect).value_or(0));
    };
    // The record goes in by reference, while the level, VIP effects and factor are read now; a
    // DungeonProgress that is kept would mix a live record with old numbers. A missing VIP effect
    // counts as 0.
    return {.record = record_,
            .lordLv = gLordMgr->getLordLv(),
            .vipResets = vip("add_purchase_num"),
            .vipEliteResets = vip("add_elite_purchase_num"),
            .diamondFactor = new_sever_coefficient::getCoefficient(new_sever_coefficient::starBoxes)};
}

// --- Actions

void DungeonMgr::resetDungeon(const std::string& stage, Answered answered) {
    gNetwork->request(scope(), ResetDungeon{stage}, [this, answered](const auto& reply) {
        if (!isGranted(reply)) return answered(false);
        DungeonRecord::Day& day = record_.dayoff[reply.asked.index];
        // The old reset count is read before the assignment overwrites the entry: num 5 and reset
        // 1 become num 0 and reset 2. A stage without an entry starts from zeros.
        day = {.num = 0, .reset = day.reset + 1};
        changed();
        showMsg(_T("word_resetCopy"));
        answered(true);
    });
}

/// The pop-up shows the table's rewards, while the bag gets those of the answer.
template <class Action>
void DungeonMgr::claim(Action action, Amounts<double> shown, std::function<void()> mark, Answered answered) {
    gNetwork->request(scope(), std::move(action), [=, this](const Reply<Action>& reply) {
        if (!isGranted(reply)) return answered(false);
        // Must come before announceChange, which recomputes the badges from the record; otherwise
        // the box just claimed would still count as waiting.
        mark();
        updateObtainItems(reply.answer);
        announceChange();
        showMsg(_T("copy_tips3"));
        Data rewards = Data::map();
        for (const auto& [code, count] : shown) rewards.set(code, std::floor(count));
        openView(GainReward{rewards});
        answered(true);
    });
}

void DungeonMgr::getDungeonReward(const std::string& chapter, int star, Answered answered) {
    // The empty braces initialise the BoxAction base, which aggregate initialisation takes first.
    // The rewards to show are worked out now, before the request is sent.
    claim(
        GetDungeonReward{{}, chapter, star},
        barrier_chapter::getRewardsById(chapter, progress().diamondFactor)[star],
        [this, chapter, star] { record_.box[chapter].insert(star); }, std::move(answered));
}

void DungeonMgr::getBossReward(const std::string& stage, Answered answered) {
    claim(
        GetBossReward{{}, stage}, barrier_reward::getBossRewardById(stage),
        [this, stage] { record_.boss_reward.insert(stage); }, std::move(answered));
}

void DungeonMgr::rushDungeon(const std::string& stage, int times,
                             Scoped<const std::optional<SweepResult>&> answered) {
    gNetwork->request(scope(), RushDungeon{stage, times}, [=, this](const Reply<RushDungeon>& reply) {
        if (!isGranted(reply)) return answered({});
        const Data& info = reply.answer;
        SweepResult result{.vip_add_exp = vipExpOf(info["hero_list"])};
        for (const Data& drops : info["item_list"].values()) result.item_list.push_back(readDrops(drops));
        // Each battle costs one ticket and one attempt: a sweep of 10 removes 10 tickets and adds
        // 10 to today's count. Stars do not change, so changed goes out without new badges.
        gItemMgr->removeItem(RAID_ID, times);
        bookGains(info, result.item_list);
        record_.dayoff[stage].num += times;
        changed();

        Data report = reportOf(info, stage, barrier::getConfigById(stage).type);
        report.set("win", 1);
        report.set("num", times);
        // Only a sweep of exactly one battle is reported by the same event as a fought one; 3
        // battles go out as CHALLENGE_TENFB just as 10 do.
        if (times == 1)
            gEvent->dispatchTaskEvent(CHALLENGE_FB{report});
        else
            gEvent->dispatchTaskEvent(CHALLENGE_TENFB{report});
        answered(result);
    });
}

void DungeonMgr::buyRaidsItems(int count, Answered answered) {
    // Taken before the request, because the bag may have grown when the answer is handled: with 4
    // tickets and a count of 10, success needs at least 14.
    const int wanted = getRaidsItemNum() + count;
    gNetwork->request(scope(), Buy_Item_By_Diamond{RAID_ID, count}, [=, this](const auto& reply) {
        answered(isGranted(reply) && getRaidsItemNum() >= wanted);
    });
}

int DungeonMgr::getRaidsItemNum() const { return static_cast<int>(gItemMgr->getItemById(RAID_ID)); }

// --- Battles

void DungeonMgr::attackDungeonCallback(const AttackDungeonCallback& battle) {
    const Data& info = battle.info;
    // Gains are booked for a lost battle too; only the record below asks for a win and a stage
    // that the table knows.
    bookGains(info, {readDrops(info["item_list"])});
    if (info["win"].whole() == 1 && barrier::getDTypeAndCIdBySId(battle.index)) {
        ++record_.dayoff[battle.index].num;
        int& best = record_.dungeon[battle.index];
        // A worse repeat does not lower the stars: 2 after 3 stays 3. On a first win the lookup
        // above has created the entry with 0, and its presence is what unlocks later stages.
        best = std::max(best, static_cast<int>(info["star"].whole()));
        announceChange();
    }
    gEvent->dispatchTaskEvent(CHALLENGE_FB{reportOf(info, battle.index, battle.type)});
}

void DungeonMgr::bookGains(const Data& info, const std::vector<Amounts<double>>& drops) {
    updateLordInfo(info);
    updateHeroInfo(info["hero_list"]);
    for (const auto& ofBattle : drops) updateObtainItems(ofBattle);

    const Data box = info["surpriseBox"];
    if (box == Data(false)) return;
    gMisteryBoxMgr->upDateBoxData();
    gMisteryBoxMgr->setMapData(box);
}

void DungeonMgr::updateHeroInfo(const Data& heroList) {
    // Emptied first, so the map holds the gains of this battle or sweep alone; bookGains calls
    // this once even for several battles.
    _curHeroLvUpInfo.clear();
    for (const Data& entry : heroList.values()) {
        gHeroMgr->store.change(entry["id"].text(), [&](HeroRecord& hero) {
            const int lv = static_cast<int>(entry["lv"].whole(hero.lv));
            // Must compare before hero.lv is overwritten: going from 10 to 12 notes 2, and a drop
            // notes 0. A level that the answer leaves out falls back to the present one and notes
            // nothing.
            if (lv != hero.lv) _curHeroLvUpInfo[hero.id] = std::max(lv - hero.lv, 0);
            hero.lv = lv;
            hero.exp = entry["exp"].whole(hero.exp);
            hero.sword = entry["sword"].whole(hero.sword);
        });
    }
}

// --- Screens

void DungeonMgr::setCurLeadStageId(std::string stage, int kind) {
    // Stage and kind are set together; a call without arguments clears the lead and returns to
    // ByMap.
    cur_lead_sid = std::move(stage);
    cur_lead_type = kind;
}

Finished DungeonMgr::getDungeonModelName(DUNGEON_TYPE type) {
    switch (type) {
        case DUNGEON_TYPE::NOR:
            return _T("copy_normalMode");
        case DUNGEON_TYPE::ELITE:
            return _T("copy_eliteMode");
        case DUNGEON_TYPE::HERO:
            return _T("copy_heroMode");
    }
    return {};
}
