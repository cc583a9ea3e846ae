#pragma once

#include "game/stage/LocalFormation.h"

#include <functional>
#include <map>
#include <string>

/// What the developers' test fights are fought with.
///
///     gBattleMgr->testFights.enterFormation();
class TestFights {
public:
    LocalFormation formation{"self_formation", "self_soldier_data"};
    LocalFormation enemyFormation{"enemy_formation", "enemy_soldier_data"};

    /// The hero's slot in his team: 3, 8 or 13. Any other is ignored.
    void setHeroPos(const std::string& heroId, int slot);
    int getHeroPos(const std::string& heroId) const;

    /// Goes to the scene of the test fights.
    void enterScene(std::function<void()> then = [] {}) const;
    /// Goes there and opens the editor of their formations.
    void enterFormation(int mode = 0) const;

private:
    std::map<std::string, int> heroSlots_;
};
