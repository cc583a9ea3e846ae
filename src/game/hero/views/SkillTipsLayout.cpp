/*
 * Writes the tip panel of a skill: level, name and description, then its effects now and at the
 * next level. The constructor works from top to bottom; write() puts a text at an offset from the
 * current place and skip() moves that place down, so the order of the calls is the layout.
 * valuesAt() and buffAt() turn a table row into finished lines, which writeLevel() stacks.
 */
#include "core/language/LangManager.h"
#include "game/hero/HeroMessages.h"
#include "game/hero/HeroTable.h"
#include "game/hero/SkillTables.h"
#include "ui/tips/TipsPanel.h"

#include <algorithm>
#include <cmath>

namespace {

/// How many values the text of a buff names.
std::size_t valuesOf(std::string_view buff) {
    // Buffs that aren't listed have one value. The duration doesn't count here, as buffAt() adds
    // it by itself. A new buff whose text names more values needs an entry, or the rest are cut
    // off.
    static constexpr std::pair<std::string_view, std::size_t> counts[] = {
        {"BF1", 2}, {"BF12", 2}, {"BF16", 2}, {"BF21", 2}, {"BF36", 2},
        {"BF7", 3}, {"BF9", 3},  {"BF28", 3}, {"BF17", 4}, {"BF34", 5},
    };
    for (const auto& [id, count] : counts)
        if (id == buff) return count;
    return 1;
}

/// Small numbers are shares.
std::string formatted(double value, bool isPlain) {
    return isPlain ? text::ofNumber(value) : text::of(value * 100, "%");
}
// The limit between numbers and shares: 0.25 is written as 25%, 12 as 12. The sign doesn't matter.
bool isPlain(double value) { return std::abs(value) >= 10; }

/// What the skill does at a level, in lines.
std::vector<Finished> valuesAt(const std::string& id, const SkillRow& row) {
    std::vector<Finished> lines;
    if (row.effect_enemy) {
        const battle::AttackType type = row.effect_enemy->atk_type;
        // A missing base damage counts as 0. Attack types other than the two below add no line.
        const double damage = row.effect_enemy->dmg_base.value_or(0);
        if (type == battle::AttackType::Physical) lines.push_back(_T("hero_sk_MAK", damage));
        if (type == battle::AttackType::Magic) lines.push_back(_T("hero_sk_ATK", damage));
    }
    if (id == "SK568_H14" && row.effect_self) {
        const double health = std::abs(row.effect_self->bonuses.hp);
        lines.push_back(_T("hero_sk_hp", formatted(health, isPlain(health))));
    }
    const auto effects = skill::getEffectSelf(row);
    // Only skills in the slot "sk4" get this line, with at most two values. Here each value
    // decides by itself whether it is a share, and keeps its sign.
    if (hero::getSkillSidByIdSkillId(id) == "sk4" && !effects.empty()) {
        std::vector<std::string> values;
        for (std::size_t i = 0; i < effects.size() && i < 2; ++i)
            values.push_back(formatted(effects[i].second, isPlain(effects[i].second)));
        lines.push_back(_T_A("Effect_" + id, values));
    }
    return lines;
}

/// The same for the buff that it brings.
Finished buffAt(const SkillRow& row) {
    constexpr double endless = 600;
    const std::string buff = skill::getSkillBuffId(row);
    if (buff.empty()) return {};
    std::vector<std::string> values;
    // A duration of 600 or more counts as endless and isn't passed on. The effects then move up to
    // the first place in the text, so the text of such a buff must not name a time.
    if (const double time = skill::getBuffTime(buff, row.lv); time < endless)
        values.push_back(text::ofNumber(time));
    const auto effects = skill::getBuffEffect(buff, row.lv);
    for (std::size_t i = 0; i < effects.size() && i < valuesOf(buff); ++i)
        values.push_back(formatted(std::abs(effects[i].second), isPlain(effects[0].second)));
    return _T_A("hero_sk_" + buff, values);
}

/// A skill at one level, and what it will do at the next.
class SkillTipsLayout : public TipsPanel {
public:
    explicit SkillTipsLayout(const SkillTips& tips) : tips_(tips) {
        const std::string& id = tips_.skill_id;
        write(Finished{text::of(_T("Lv_tips"), tips_.lv)}, QVColor::yellowbrown, {310, 15});
        if (tips_.unlock) writeUnlock();
        describe(id, _T((tips_.isLegion ? "new_legion_name_" : "name_") + id), 15);
        const Label& text =
            write(_T((tips_.isLegion ? "new_legion_desc_" : "desc_") + id), QVColor::ricewhite, {9, 5}, 350);
        // The description wraps at a width of 350, so the rule below it depends on the measured
        // height: a text 60 high moves the place down by 95.
        skip(35 + text.size().height);
        drawRule();
        skip(5);

        if (tips_.isLegion || tips_.lv > 0) stack(_T("forging_currentEf"), QVColor::yellowbrown);
        if (!tips_.isLegion) {
            writeLevel(tips_.lv);
            // With a top level of 10, level 9 also shows level 10, while level 10 shows just
            // itself.
            if (tips_.lv < skill::getSkillMaxLv(id)) {
                stack(_T("castle_upEffect"), QVColor::yellowbrown);
                writeLevel(tips_.lv + 1);
            }
        }
        skip(20);
    }

private:
    void stack(Finished line, Color color) {
        // An empty line takes no room. buffAt() relies on this when a skill brings no buff.
        if (!line.text.empty()) skip(write(std::move(line), color, {9, 0}, 350).size().height);
    }

    void writeUnlock() {
        const SkillUnlock& needs = skillUnlocks[hero::getSkillSidByIdSkillId(tips_.skill_id)].unlock;
        // Legion skills open by stars, the others by rank; both numbers come from the row of the
        // skill's slot.
        write(Finished{tips_.isLegion ? text::of(_T("word_unlockS"), needs.need_star)
                                      : text::of(_T("word_unlockH"), needs.need_rank)},
              QVColor::red, {100, 40});
    }

    void writeLevel(int level) {
        const SkillRow* row =
            skill::find(tips_.skill_id, std::min(level, skill::getSkillMaxLv(tips_.skill_id)));
        if (!row) return;
        for (Finished& line : valuesAt(tips_.skill_id, *row)) stack(std::move(line), QVColor::ricewhite);
        stack(buffAt(*row), QVColor::ricewhite);
    }

    const SkillTips tips_;
};

const TipsRow<SkillTipsLayout> row{SkillTips{.skill_id = "SK501_H1", .lv = 2}};

}  // namespace
