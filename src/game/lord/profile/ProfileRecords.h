#pragma once

#include "base/Data.h"
#include "core/tables/Cost.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

// What the server tells of another player's lord.

struct ProfileLord {
    std::string name;
    int lv = 0;
    double sword = 0;
    std::string uid, uidk;
    std::optional<std::string> gid;  ///< only in a guild
    std::optional<int> k, x, y;      ///< where his city stands
    int kingdom_title = 0;           ///< 0: none
    std::optional<int> fashion, weapon, wing;
    Data stat;          ///< numbers by group and id
    std::string title;  ///< the one he wears; empty for none
};

struct ProfileHero {
    std::string id;
    int lv = 0;
    double sword = 0;
    int quality = 1;
    int star = 0;
    int mi_lv = 1;  ///< military rank
    std::map<std::string, double> propertys;
    std::map<std::string, int> skills;  ///< the levels of those that are learned
    Data skill_m;                       ///< its keys are his legion skills
};

struct ProfileMount {
    std::string on_id;                   ///< the one he rides
    int grade = 0;                       ///< of the normal mounts
    std::map<std::string, int> special;  ///< the special mounts that he owns: each one's star plus 1
    Amounts<double> add_propertys;       ///< what training has added, by "t_attack" …
};

struct LordProfile {
    ProfileLord lord;
    std::vector<ProfileHero> heroes;  ///< by level, then power, then quality; the best first
    std::optional<ProfileMount> mount;
};
