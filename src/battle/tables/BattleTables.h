#pragma once

#include "base/TableRows.h"
#include "battle/tables/Animations.h"
#include "battle/tables/Buffs.h"
#include "battle/tables/Fighters.h"
#include "battle/tables/Skills.h"

#include <functional>

namespace battle {

/// The table `fight_constant`: anger that a hero gets. A constant without a row is 0.
struct FightConstants {
    double hero_initial_anger = 0;
    double attack_hero_anger = 0;
    double be_attacked_hero_anger = 0;
    double be_attacked_soldier_anger = 0;
    double kill_hero_anger = 0;
    double kill_soldier_anger = 0;
};

/// All tables of a battle: read whole, merged once and constant from then on, so that threads can share them.
/// A broken row is left out and logged. Rows live as long as the tables and stay put when these are moved.
///
/// Look-ups by text are for the set-up of a battle. A frame follows the rows' pointers: a skill knows its
/// script, and its effects know their buffs.
class BattleTables {
public:
    /// The table "hero" is the file "hero.json". The first folder with a readable copy wins.
    explicit BattleTables(const std::vector<std::string>& folders);
    /// From a map of the tables by their names, for tests. A table that it lacks is empty.
    static BattleTables of(const Data& tables);
    BattleTables(BattleTables&&) = default;

    /// False when a file can't be read, and when one is missing that no battle can do without:
    /// `fight_constant`, `hero`, `soldier`, `skill`, `skill_buff`, `skill_atk_params` or
    /// `SkillAnimationConfig`. The others may be left out.
    bool isComplete() const { return isComplete_; }

    const FightConstants& fightConstants() const { return constants_; }
    std::optional<double> getFightConstantById(std::string_view key) const;

    // --- Figures. Null or nothing for an id without a row, here and below.
    const HeroInfo* findHero(std::string_view id) const { return heroes_.find(id); }
    /// By the exact key: "C1_1".
    const SoldierInfo* getSoldierInfo(std::string_view key) const { return soldiers_.find(key); }
    /// By the exact key, else at level 1: "C1_4", "C1".
    const SoldierInfo* findSoldier(std::string_view id) const;
    /// Of a hero, else of a soldier.
    const Attributes* getHumanAttriById(std::string_view id) const;
    /// 1 for an unknown soldier.
    int getSoldierGrade(std::string_view id) const;
    /// The model of a hero or a soldier, whatever a client has downloaded.
    std::optional<std::string> getModel(std::string_view id) const;
    /// `defaultAtkParams` where the table has no row.
    double heroAtkParams(double lv) const;
    double soldierAtkParams(int grade, double lv) const;

    // --- Skills and buffs
    /// By the exact key, else by id and level.
    const SkillInfo* getSkillInfoById(std::string_view skillId, int level = 1) const;
    /// Empty for a skill that gives none.
    std::string getBuffIdBySkill(std::string_view skillId, int level = 1) const;
    /// By the exact key, else at level 1.
    const BuffInfo* getBuffInfoById(std::string_view buffId) const;
    /// How many different `buff_id` there are.
    int buffKinds() const { return buffKinds_; }

    // --- Scripts. Their times are seconds, and 0 without a script.
    const SkillScript* findScript(std::string_view animationId) const { return scripts_.find(animationId); }
    /// The lead-in.
    double getDuration_1_to_2(std::string_view animationId) const;
    double getPlayingTimeBySkillId(int startStep, std::string_view animationId, Point from, Point to) const;
    /// The lead-in of a hero's ultimate.
    double getShakeSkillTime(std::string_view heroId) const;

    // --- Animations
    /// From the first of the six frame tables that has it: heroes, soldiers, effects, buffs, lord, general.
    const FrameRow* getFrameNumById(std::string_view animationId) const { return frames_.find(animationId); }
    const AttackAnimation* findAttackAnimation(std::string_view model) const { return attacks_.find(model); }

    // --- Whole tables, in the order of their files
    const TableRows<HeroInfo>& heroes() const { return heroes_; }
    const TableRows<SoldierInfo>& soldiers() const { return soldiers_; }
    const TableRows<SkillInfo>& skills() const { return skills_; }
    const TableRows<BuffInfo>& buffs() const { return buffs_; }
    const TableRows<SkillScript>& scripts() const { return scripts_; }
    const TableRows<FrameRow>& frames() const { return frames_; }
    const TableRows<AttackAnimation>& attackAnimations() const { return attacks_; }
    /// The rows "soldier" and "hero".
    const TableRows<SplitStates>& splitStates() const { return splitStates_; }

private:
    /// Gives a table by its name; nothing when there is none.
    using Source = std::function<Data(const std::string& name)>;
    BattleTables() = default;
    void load(const Source& source);
    void loadFigures(const Source& source);
    void loadBuffs(const Source& source);
    void loadSkills(const Source& source);

    bool isComplete_ = true;
    FightConstants constants_;
    TableRows<double> constantRows_, atkParams_;
    TableRows<HeroInfo> heroes_;
    TableRows<SoldierInfo> soldiers_;
    TableRows<SkillInfo> skills_;
    TableRows<BuffInfo> buffs_;
    int buffKinds_ = 0;
    TableRows<SkillScript> scripts_;
    TableRows<FrameRow> frames_;
    TableRows<AttackAnimation> attacks_;
    TableRows<SplitStates> splitStates_;
};

}  // namespace battle
