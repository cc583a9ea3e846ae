#pragma once

#include <string>
#include <vector>

/// A hero of a test battle with his soldiers.
struct TestEntry {
    int hero_pos = 1;  ///< his place in his team: the middle one
    std::string heroid = "H1";
    int lv = 1;
    int team_pos = 0;  ///< 1 to 9
    struct Soldier {
        std::string id = "S1";
        std::string lv = "1";  ///< reaches no battle
        int num = 12;
    } soldier;
};
/// A camp of a test battle, in ascending position.
using TestFormation = std::vector<TestEntry>;
