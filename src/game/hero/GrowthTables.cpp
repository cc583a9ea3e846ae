/*
 * Reads the tables of hero growth and answers questions on them: levels from experience, stages of
 * a breakthrough, soul stone prices, and the formation size that the player's levels allow. The
 * fieldsOf functions tie table columns to row members, and several lookups build their row keys
 * from numbers, such as "herolv_5" or "1_2". The player's lord and VIP levels are not kept here
 * but fetched whenever a condition is asked for.
 */
#include "game/hero/GrowthTables.h"

#include "core/messages/Questions.h"
#include "core/player/User.h"
#include "game/lord/LordMessages.h"

#include <algorithm>

namespace {

struct HeroExpRow {
    int hero_lv = 0;
    std::int64_t exp_need = 0;
};
struct HeroUnlockRow {
    int unlock = 0;
};
struct FightingNumRow {
    int lord_lv = 0;
    int vip_lv = 0;
    std::string remind;
    std::string error_key;
};

}  // namespace

template <>
Fields<HeroExpRow> fieldsOf() {
    return {{"hero_lv", &HeroExpRow::hero_lv, required}, {"exp_need", &HeroExpRow::exp_need, required}};
}
template <>
Fields<HeroAttributeRow> fieldsOf() {
    return {{"attribute_hero", &HeroAttributeRow::attribute_hero},
            {"attribute_soldier", &HeroAttributeRow::attribute_soldier}};
}
template <>
Fields<HeroAdvanceRow> fieldsOf() {
    return {
        {"lower_limit", &HeroAdvanceRow::lower_limit, required},
        {"upper_limit", &HeroAdvanceRow::upper_limit, required},
        {"advance_star", &HeroAdvanceRow::advance_star},
        {"train_limit", &HeroAdvanceRow::train_limit, required},
        {"train_consume", &HeroAdvanceRow::train_consume, required},
        {"train_add", &HeroAdvanceRow::train_add},
        {"direct_advance_odds", &HeroAdvanceRow::direct_advance_odds},
    };
}
template <>
Fields<HeroUnlockRow> fieldsOf() {
    return {{"unlock", &HeroUnlockRow::unlock}};
}
template <>
Fields<FightingNumRow> fieldsOf() {
    return {{"lord_lv", &FightingNumRow::lord_lv, required},
            {"vip_lv", &FightingNumRow::vip_lv, required},
            {"remind", &FightingNumRow::remind},
            {"error_key", &FightingNumRow::error_key}};
}

const ConfigTable<HeroAttributeRow> heroAttributes{"hero_attribute"};
const ConfigTable<HeroAdvanceRow> heroAdvances{"hero_advance"};
const ConfigTable<std::vector<std::vector<int>>> heroSoulstones{"hero_soulstone"};
static const ConfigTable<HeroExpRow> heroExps{"hero_exp"};
static const ConfigTable<HeroUnlockRow> heroUnlocks{"hero_unlock"};
static const ConfigTable<FightingNumRow> fightingNums{"hero_fighting_num"};

namespace hero_exp {

// The count of rows serves as the highest level, so the rows have to run from herolv_1 upwards
// without a gap.
int getHeroMaxLv() { return int(heroExps.size()); }

std::int64_t getNeedExp(int lv) {
    return heroExps[text::of("herolv_", std::min(lv, getHeroMaxLv()))].exp_need;
}

// A level lasts until one point before the next begins. With levels 1 to 3 starting at 0, 100 and
// 300 and a cap of 2, an experience of 150 gives {2, 150}, and 500 is cut to {2, 299}.
HeroLevel getNowLvByExp(std::int64_t exp, int cap) {
    if (const int top = getHeroMaxLv(); cap > top) return {top, getNeedExp(top)};
    for (int lv = 1; lv <= cap; ++lv)
        if (getNeedExp(lv) <= exp && exp < getNeedExp(lv + 1)) return {lv, exp};
    return {cap, getNeedExp(cap + 1) - 1};
}

}  // namespace hero_exp

double hero_attribute::getHArb(std::string_view stat, std::string_view attribute) {
    const HeroValues& factors = heroAttributes[stat].attribute_hero;
    // A missing attribute gives the neutral factor 1, while a listed 0 stays 0.
    return factors.byName.contains(attribute) ? factors[attribute] : 1;
}

namespace hero_advance {

static const HeroAdvanceRow* find(int quality, int stage) {
    return heroAdvances.find(text::of(quality, "_", stage));
}

std::optional<int> getIndexByBrechValue(int quality, int brech) {
    // Stages are tried from 1 until a row is missing, so a gap in the numbering hides those after
    // it. Where limits overlap, the lower stage wins.
    for (int stage = 1; const HeroAdvanceRow* row = find(quality, stage); ++stage)
        if (row->lower_limit <= brech && brech <= row->upper_limit) return stage;
    return {};
}

const HeroAdvanceRow* findStage(int quality, int brech) {
    const auto stage = getIndexByBrechValue(quality, brech);
    return stage ? find(quality, *stage) : nullptr;
}

Amounts<double> getTrainNeed(int quality, int brech) {
    const HeroAdvanceRow* stage = findStage(quality, brech);
    return stage ? stage->train_consume : Amounts<double>{};
}

}  // namespace hero_advance

int hero_soulstone::getBuySoulStoneNumByStar(std::string_view id, int star, int quality) {
    const auto& byQuality = heroSoulstones[id];
    if (quality < 1 || quality > std::ssize(byQuality)) return 0;
    // Quality and star count from 1 but the lists from 0: quality 2 with star 3 reads
    // byQuality[1][2]. The inner lists may differ in length, hence the second check.
    const auto& byStar = byQuality[quality - 1];
    return star >= 1 && star <= std::ssize(byStar) ? byStar[star - 1] : 0;
}

std::optional<bool> hero_unlock::bolUnlock(std::string_view id) {
    const HeroUnlockRow* row = heroUnlocks.find(id);
    return row ? std::optional(row->unlock == 1) : std::nullopt;
}

namespace hero_fighting_num {

// The bounds also keep the index in getTipKey within its three texts.
static int clamped(int size) { return std::clamp(size, DEF_FORMATION_COUNT, MAX_FORMATION_COUNT); }

// When nobody answers for the lord's level, it counts as 0.
Condition getCondition(int size) {
    const FightingNumRow& row = fightingNums[clamped(size)];
    return {.id = clamped(size),
            .c_vip_lv = int(gUser->getUserInfo()["vip_lv"].whole()),
            .n_vip_lv = row.vip_lv,
            .c_lord_lv = ask(LordLevel{}).value_or(0),
            .n_lord_lv = row.lord_lv};
}

bool bolAtv(int size) {
    const Condition condition = getCondition(size);
    return condition.c_lord_lv >= condition.n_lord_lv || condition.c_vip_lv >= condition.n_vip_lv;
}

int getCurFmtCount() {
    // Stops at the first closed size: with 4 and 5 open and 6 closed, the result is 5. An open
    // size after a closed one doesn't count.
    for (int size = DEF_FORMATION_COUNT; size <= MAX_FORMATION_COUNT; ++size)
        if (!bolAtv(size)) return size - 1;
    return MAX_FORMATION_COUNT;
}

std::string getTipKey(int size) {
    constexpr const char* usual[] = {"wall_tips21", "wall_tips22", "msg_code_425"};
    const std::string& own = fightingNums[clamped(size)].error_key;
    // A text in the row itself comes first. The usual ones start at size 4, so size 5 takes index
    // 1, "wall_tips22".
    return own.empty() ? usual[clamped(size) - DEF_FORMATION_COUNT] : own;
}

}  // namespace hero_fighting_num
