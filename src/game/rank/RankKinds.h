#pragma once

#include <array>

/// A ranking, as a ranking screen lists it.
struct RankKind {
    int type;  ///< its number on the server
    int tab;
    const char* name;    ///< text key, like `header`
    const char* header;  ///< over the values
    const char* value;   ///< the row's field that is shown
    bool isOfGuilds = false;
    bool isLevel = false;
};

/// Those of the main ranking screen, in the order in which a tab lists them.
inline constexpr std::array<RankKind, 11> rankKinds{{
    {1, 1, "lord_information_39", "word_fightingF", "sword"},
    {2, 1, "mail_function_352", "boss_kill", "kill"},
    {3, 1, "mail_function_353", "word_fightingF", "sword"},
    {4, 1, "word_allianceCapability", "word_fightingF", "g_sword", true},
    {5, 1, "mail_function_354", "boss_kill", "kill", true},
    {6, 2, "lord_information_39", "word_fightingF", "sword"},
    {7, 2, "mail_function_352", "boss_kill", "kill"},
    {9, 2, "word_allianceCapability", "word_fightingF", "g_sword", true},
    {10, 2, "mail_function_354", "boss_kill", "kill", true},
    {11, 3, "lord_information_39", "word_fightingF", "sword"},
    {12, 3, "mail_function_352", "boss_kill", "kill"},
}};
