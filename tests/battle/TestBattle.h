#pragma once

#include "battle/BattleBase.h"
#include "battle/fight/Fight.h"
#include "battle/teams/BattleTeam.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace battle {

/// A battle's record and tables as JSON. Two heroes and two soldiers are always there:
///
/// - "Knight": melee, `atk_p` 100, without skills.
/// - "Mage": range 22, `atk_m` 100, whose skills are "Bolt", "Hex", "Ultimate" and "Passive".
/// - "Foot": type 1, melee, `atk_p` 50, 500 hit points; "Bow": the same of type 2 with range 16.
///
/// All strike every two seconds and take three state steps for a cell. Heroes start with 2000 hit points.
struct Setting {
    std::vector<std::string> camp1, camp2;  ///< see `squad`
    std::string tables = "{}";              ///< rows laid over those above, field by field
    std::string record = "{}";              ///< further fields of the record
    BattleOptions options;
};

/// A team's record. Its hero stands in the middle rank unless `fields` say otherwise.
std::string squad(int teamPos, std::string_view hero, std::string_view soldier = "", int soldiers = 12,
                  std::string_view fields = "{}");
inline std::string alone(int teamPos, std::string_view hero, std::string_view fields = "{}") {
    return squad(teamPos, hero, "", 0, fields);
}

/// A battle whose insides are open and which keeps its events.
class TestBattle : public BattleBase, BattleListener {
public:
    explicit TestBattle(const Setting& setting);
    using BattleBase::fight;

    BattleTeam& camp1(int teamPos) { return teamAt(1, teamPos); }
    BattleTeam& camp2(int teamPos) { return teamAt(2, teamPos); }
    /// Sets the team down elsewhere in its row. It becomes the last of its side.
    void put(BattleTeam& team, int column);
    /// From now on only the timer does anything.
    void standStill() { setSwitches({.noAttack = true, .noMove = true}); }
    void run(int frames);
    void runTo(int frame) { run(frame - frameIndex()); }
    void giveBuff(BattleTeam& team, std::string_view buffId, bool heroOnly = false);

    /// Of all teams, or of that one.
    template <class Kind>
    std::vector<Kind> heard(const TeamBase* team = nullptr) const {
        std::vector<Kind> found;
        for (const BattleEvent& event : events)
            if (matches<Kind>(event, team)) found.push_back(*event.as<Kind>());
        return found;
    }
    template <class Kind>
    std::vector<int> framesOf(const TeamBase* team = nullptr) const {
        std::vector<int> frames;
        for (const BattleEvent& event : events)
            if (matches<Kind>(event, team)) frames.push_back(event.frame);
        return frames;
    }

    std::vector<BattleEvent> events;

private:
    TestBattle(const Setting& setting, const std::shared_ptr<const BattleTables>& tables);
    void hear(const BattleEvent& event) override { events.push_back(event); }
    BattleTeam& teamAt(int camp, int teamPos);
    template <class Kind>
    static bool matches(const BattleEvent& event, const TeamBase* team) {
        return event.as<Kind>() && (!team || event.team == team->no);
    }
};

/// The slots of the team's living soldiers, in ascending order.
std::vector<int> soldierSlots(const BattleTeam& team);
/// By a hit that lands at once.
void slay(BattleHuman& figure);

}  // namespace battle
