#pragma once

#include "base/Data.h"
#include "core/tables/CommonEnums.h"

#include <string>

// What the server tells of the player's lord. `readServerRecord<LordJailDataStruct>(data)` makes one.

/// Where the player's lord is held, and by whom.
struct LordJailDataStruct {
    std::string uid;
    std::string name;
    std::string head = "1001";
    std::string img;
    std::string guildId = "0";
    std::string guildShortName;
    std::string kingdom;
    int x = 0, y = 0;
    std::int64_t ransom = 0;
    int reward = 0;
    JailState state{};
    double startTime = 0;  ///< on the server's clock
    double endTime = 0;
};

/// What the lord owns and wears, as `HLordFashionCommand` reads it from "lordInfo".
struct LordFashionDataStruct {
    int fashion = 0, wing = 0, weapon = 0;  ///< the worn clothes, wings and weapon, else his race's defaults
    Data dress;                             ///< owned pieces: site, then id, then {strength}
    Data dressOn;                           ///< worn pieces by site
    std::string uid;
    std::string uidk;
    LordState lordState{};
    std::string nickName;
};

struct LordMountDataStruct {
    int grade = 0;
    std::string on;  ///< the one he rides; none is "0"
    Data special;    ///< those exchanged for items, by their ids
};

struct TalentDataStruct {
    std::string talentId;
    int talentLv = 0;
};

/// What a piece of the lord's gear adds to him.
struct LordBonus {
    double t_attack = 0;
    double t_wisdom = 0;
    double t_def = 0;
    double t_hp = 0;
};

/// The four with their names, in the order in which screens list them.
struct LordAttribute {
    const char* name;  ///< a text key
    double LordBonus::*value;
};
inline constexpr LordAttribute lordAttributes[] = {
    {"boss_attack", &LordBonus::t_attack},
    {"boss_wisdom", &LordBonus::t_wisdom},
    {"boss_def", &LordBonus::t_def},
    {"boss_hp", &LordBonus::t_hp},
};

/// The lord's rank in the peerage.
struct PeerageInfo {
    bool isShow = false;
    int peerageLv = 0;
};
