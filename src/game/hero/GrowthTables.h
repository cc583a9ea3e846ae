#pragma once

#include "core/tables/ConfigTable.h"
#include "core/tables/Cost.h"
#include "game/hero/HeroTable.h"

#include <cstdint>
#include <optional>

// How heroes grow, and how many of them may fight.

/// A level with the total experience.
struct HeroLevel {
    int lv = 1;
    std::int64_t exp = 0;
    bool operator==(const HeroLevel&) const = default;
};

namespace hero_exp {

int getHeroMaxLv();
/// The total experience at which the level begins. A level above the highest counts as the highest.
std::int64_t getNeedExp(int lv);
/// Where a total experience leads when the level may not pass `cap`: at most to one point below the level
/// after it. A cap above the highest level gives the start of the highest, whatever the experience.
HeroLevel getNowLvByExp(std::int64_t exp, int cap);

}  // namespace hero_exp

struct HeroAttributeRow {
    HeroValues attribute_hero, attribute_soldier;  ///< what one point of the stat gives
};
/// By base stat: "str", "int", "def", "con", "cmd".
extern const ConfigTable<HeroAttributeRow> heroAttributes;

namespace hero_attribute {

/// What one point of the stat gives of the attribute; 1 when the table doesn't say.
double getHArb(std::string_view stat, std::string_view attribute);

}  // namespace hero_attribute

/// A stage of the training for a breakthrough.
struct HeroAdvanceRow {
    int lower_limit = 0, upper_limit = 0;  ///< of the breakthrough value, both included
    int advance_star = 1;                  ///< the hero's star after the breakthrough
    int train_limit = 0;                   ///< the end of the whole scale
    Amounts<double> train_consume;         ///< for one training
    int train_add = 0;
    double direct_advance_odds = 0;
};
/// Rows "1_2": the hero's present quality and the stage.
extern const ConfigTable<HeroAdvanceRow> heroAdvances;

namespace hero_advance {

/// The stage, from 1, that holds the breakthrough value.
std::optional<int> getIndexByBrechValue(int quality, int brech);
/// The row of that stage; nothing when there is none.
const HeroAdvanceRow* findStage(int quality, int brech);
/// Empty when the value lies in no stage.
Amounts<double> getTrainNeed(int quality, int brech);

}  // namespace hero_advance

/// By hero, then by quality, then by star. Its keys are all heroes that players can own.
extern const ConfigTable<std::vector<std::vector<int>>> heroSoulstones;

namespace hero_soulstone {

/// The soul stones that bring the hero to this star; star 1 is the summoning. 0 outside the table.
int getBuySoulStoneNumByStar(std::string_view id, int star, int quality);

}  // namespace hero_soulstone

namespace hero_unlock {

/// Whether soul stones can summon the hero; nothing for one that the table lacks.
std::optional<bool> bolUnlock(std::string_view id);

}  // namespace hero_unlock

/// The sizes of a formation. A size outside these two counts as the nearer one.
namespace hero_fighting_num {

inline constexpr int DEF_FORMATION_COUNT = 4, MAX_FORMATION_COUNT = 6;

/// The player's present levels (`c_`) and those that the size needs (`n_`); either is enough.
struct Condition {
    int id = 0;  ///< the size
    int c_vip_lv = 0, n_vip_lv = 0;
    int c_lord_lv = 0, n_lord_lv = 0;
};
Condition getCondition(int size);
bool bolAtv(int size);
/// How many heroes the player may put into a formation.
int getCurFmtCount();
/// The text key that explains the size.
std::string getTipKey(int size);

}  // namespace hero_fighting_num
