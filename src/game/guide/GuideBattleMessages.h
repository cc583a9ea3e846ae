#pragma once

#include <string>

/// Loads the intro story and goes on with it at this step.
struct EnterPreGuidScene {
    int step = 0;
};

// --- For the statistics of the first steps
/// The battle of a stage is reported to the server.
struct RequestBattleEndData {
    std::string battle_id;
};
/// The server's verdict on it has come.
struct RecvBattleEnd {
    std::string battle_id;
};
/// The result screen shows it.
struct EnterBattleResult {
    std::string battle_id;
};
struct ClickBattleResultViewComfirmBtn {
    std::string battle_id;
};
/// The player has set off this hero's ultimate by his button.
struct ClickHeroSkillBtn {
    std::string heroId;
};
struct EndLoginStoryBattle {};
