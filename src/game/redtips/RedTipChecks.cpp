/*
 * Works out the counts behind the badges in gRedTips by asking other modules, reading the bag and
 * going through activity records. Many checks ask one question and write the answer to one tip;
 * doCheckItemChange picks the checks that an item can affect, and the bag walks feed it one entry
 * after another. Whether a missing answer or a locked function clears a tip or leaves it alone
 * differs from check to check. Setting a tip also updates the totals above it and does nothing
 * before there is a lord.
 */
#include "game/redtips/RedTipChecks.h"

#include "core/ServerClock.h"
#include "core/messages/Questions.h"
#include "core/player/FunctionUnlock.h"
#include "core/player/User.h"
#include "game/activity/ActivityRecords.h"
#include "game/campaign/CampaignMessages.h"
#include "game/city/CityMessages.h"
#include "game/guild/GuildMessages.h"
#include "game/hero/HeroEnums.h"
#include "game/hero/HeroMessages.h"
#include "game/lord/LordMessages.h"
#include "game/lord/gems/GemMessages.h"
#include "game/redtips/RedTips.h"
#include "game/shop/ShopMessages.h"
#include "game/task/TaskMessages.h"
#include "game/world/WorldMessages.h"

#include <algorithm>

namespace {

template <class Question>
void check(RedTip& tip, const Question& question) {
    // Without an answer the tip keeps its count; a yes becomes 1 and a no becomes 0.
    if (const auto yes = ask(question)) tip.set(int(*yes));
}

constexpr std::string_view renameItem = "CN1";
constexpr ITEM_TYPE breachItems{79}, advanceItems{155};  // the item table has no names for them

double inBag(std::string_view item) { return gUser->getModuleData("bagItemList")[item].number(); }

void checkBag(ITEM_TYPE type) {
    for (const auto& [item, count] : gUser->getModuleData("bagItemList").entries())
        doCheckItemChange(item, type);
}

/// Tells nobody when it says the same as before.
void setFlag(RedTip& tip, bool on) {
    // Only on and off are compared: a tip at 3 stays at 3 when on is true.
    if (on != (tip.get() > 0)) tip.set(on);
}

void checkSoulStone(std::string_view item) {
    const auto use = ask(SoulStoneUse{std::string(item)});
    const auto hero = gRedTips->hero.heroes.find(use ? use->hero : "");
    // Only heroes that already have tips are updated; none are added here.
    if (hero == gRedTips->hero.heroes.end()) return;
    setFlag(hero->second.soulStone, use->canSummon);
    setFlag(hero->second.heroStar, use->canRaiseStar);
}

// A breach needs all stars and a quality below the top; only then is the price asked for, and 19
// items against a need of 20 are too few. No answer counts as no.
bool canBreach(const OwnHero::Answer& hero) {
    if (hero.star != hero.max_star || hero.quality >= hero::topQuality) return false;
    const auto need = ask(BreachNeed{hero.quality, hero.brech});
    return need && inBag(need->item) >= need->num;
}

/// Counts the entries of a list of rewards, or none while the function is locked.
template <class Section, class Counts>
void checkRewards(RedTip& tip, const char* function, const std::optional<Section>& section, Counts counts) {
    if (!gRedTips->hasLord()) return;
    // The order matters: a locked function clears the tip even without a section, while an
    // unlocked one without a section leaves the count. With 3 counted entries out of 7 the tip
    // becomes 3.
    if (!functions::boolUnlock(function)) return tip.set(0);
    if (!section) return;
    tip.set(
        int(std::ranges::count_if(section->list, [&](const auto& entry) { return counts(entry.second); })));
}

constexpr auto isClaimable = [](const auto& reward) { return reward.get == WelfareState::Claimable; };

}  // namespace

void checkLordTalent() { check(gRedTips->lord.talentData, HasTalentPoints{}); }
void checkLordEquipData() { check(gRedTips->lord.equipData, CanWearEquip{}); }
void checkCanAdvanceEquip() { check(gRedTips->enhance.equipNums, CanAdvanceEquip{}); }
void checkCanInsertGem() { check(gRedTips->lord.canInsertNums, CanInsertGem{}); }
void checkCanComposeGem() { check(gRedTips->lord.canComposeNums, CanComposeGem{}); }

void checkLordNeedChangeName() {
    constexpr std::string_view given = "lord";
    const std::string name = ask(LordName{}).value_or("");
    // A name counts as given only when something follows the prefix: lord123 does, lord alone does
    // not.
    const bool isGiven = name.size() > given.size() && name.starts_with(given);
    gRedTips->lord.needChangeName.set(isGiven && inBag(renameItem) >= 1);
}

void checkLordSuitData() {
    for (auto& [id, tip] : gRedTips->lord.suits) check(tip, CanRaiseSuit{id});
}

// Runs each check that the item can affect, so a gem starts two. An id that the table lacks gets
// the zero type, yet is still compared with renameItem at the end when no type is wanted.
void doCheckItemChange(std::string_view id, std::optional<ITEM_TYPE> wanted) {
    const ItemRow* row = items.find(id);
    const ITEM_TYPE type = row ? row->type : ITEM_TYPE{};
    if (wanted && *wanted != type) return;
    if (type == ITEM_TYPE::MR || type == ITEM_TYPE::MRIT) tell(ChangeMilitaryData{});
    if (type == ITEM_TYPE::HS) checkSoulStone(id);
    if (type == breachItems) checkHeroCanBreach();
    if (type == ITEM_TYPE::EQ) checkLordEquipData();
    if (type == ITEM_TYPE::GEM) {
        checkCanInsertGem();
        checkCanComposeGem();
    }
    if (type == ITEM_TYPE::EQIT || type == advanceItems) checkCanAdvanceEquip();
    if (id == renameItem) checkLordNeedChangeName();
}

void checkGemData() { checkBag(ITEM_TYPE::GEM); }
void checkHeroSoulData() { checkBag(ITEM_TYPE::HS); }

void checkHeroCanBreach() {
    for (const OwnHero::Answer& hero : ask(OwnHeroes{}).value_or(OwnHeroes::Answer{})) {
        const auto tips = gRedTips->hero.heroes.find(hero.id);
        // Uses set, not setFlag, so listeners are told even when the answer is the same.
        if (tips != gRedTips->hero.heroes.end()) tips->second.heroBreach.set(canBreach(hero));
    }
}

void checkGuildMass() {
    const std::string own = ask(OwnGuildId{}).value_or("");
    int launched = 0, aimed = 0;
    for (const auto& rally : ask(Rallies{}).value_or(Rallies::Answer{})) {
        // The comparisons add 0 or 1. For own G1, a rally published by G1 is launched, one by G2
        // with G1 as assailant is aimed, and one between G2 and G3 is neither.
        launched += rally.publisher == own;
        aimed += rally.publisher != own && rally.assailant == own;
    }
    gRedTips->guild.massAttack.set(launched);
    gRedTips->guild.massDefense.set(aimed);
}

void checkWelfareLevelGift(const WelfareRecord& record) {
    const int level = ask(LordLevel{}).value_or(0);
    checkRewards(gRedTips->welfare.levelGift, "LEVEL_GIFT", record.lgu_award, [level](const auto& reward) {
        // At level 12 a reward marked NotDue with condition 10 counts already, one with condition
        // 15 does not.
        return isClaimable(reward) || (reward.get == WelfareState::NotDue && reward.condition <= level);
    });
}

void checkWelfareRewardLogin(const WelfareRecord& record) {
    checkRewards(gRedTips->welfare.rewardLogin, "LODIN", record.seven_day, isClaimable);
}

void checkWelfareRewardOnline(const WelfareRecord& record) {
    checkRewards(gRedTips->welfare.rewardOnline, "LODIN", record.online_reward, isClaimable);
}

void checkWelfareDailyTask() {
    if (!gRedTips->hasLord()) return;
    WelfareTips& tips = gRedTips->welfare;
    // While locked only taskDaily is written here; the boxes are not asked about.
    if (!functions::boolUnlock("TASK_DAILY")) return tips.taskDaily.set(0);
    for (auto& [index, tip] : tips.dailyBoxes) check(tip, CanOpenDailyBox{index});
    check(tips.taskDaily, HasDailyTaskReward{});
}

void checkWelfareVipGift(bool vip, bool lottery) {
    // While locked both tips keep their counts, unlike in checkRewards, which clears its tip.
    if (!functions::bolUnlockByLordLv("VIPGIFT")) return;
    if (vip) check(gRedTips->welfare.vip_reward, CanTakeVipGift{});
    if (lottery) check(gRedTips->welfare.vip_lottery, CanDrawVipLottery{});
}

void checkMonthCardGift(bool ordinary, bool extreme) {
    if (!gRedTips->hasLord() || !functions::boolUnlock("MONTH_CARD")) return;
    if (ordinary) check(gRedTips->welfare.ordinary, CanTakeMonthCardReward{1});
    if (extreme) check(gRedTips->welfare.extreme, CanTakeMonthCardReward{2});
}

void updateStarData(std::string_view chapter, int count) {
    auto& chapters = gRedTips->campaign.chapters;
    if (const auto found = chapters.find(chapter); found != chapters.end()) found->second.star.set(count);
}

void updateBossData(std::string_view id, int count) {
    auto& chapters = gRedTips->campaign.chapters;
    // id may name a chapter, whose count is written as it is, or a stage, whose chapter is then
    // looked up.
    if (const auto found = chapters.find(id); found != chapters.end()) return found->second.boss.set(count);
    const auto found = chapters.find(ask(ChapterOfStage{std::string(id)}).value_or(""));
    if (found == chapters.end()) return;
    auto& stages = found->second.bossStages;
    if (count > 0)
        stages.emplace(id);
    else
        stages.erase(std::string(id));
    // The chapter shows 1 while at least one stage remains: with s1 and s2 in, taking out s1
    // leaves 1, taking out s2 too gives 0.
    found->second.boss.set(!stages.empty());
}

void checkIncreaseBuff() {
    const auto uncounted = ask(UncountedBuffs{}).value_or(UncountedBuffs::Answer{});
    const auto ends = ask(CityBuffEnds{}).value_or(CityBuffEnds::Answer{});
    gRedTips->buffNums.set(int(std::ranges::count_if(ends, [&](const auto& buff) {
        // At server time 1000 an end of 1000 is over and 1500 still counts.
        return !uncounted.contains(buff.first) && buff.second > getServerTime();
    })));
}
