#pragma once

#include "base/Data.h"

#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

/// What a notice of the older chat tells, as the server numbers it.
enum class SYSTEM_MSG_TYPE {
    GUILD_BULLETIN = 3,
    GUILD_JOIN = 4,
    GUILD_QUIT = 5,
    EQUIP_STRENGTH = 6,
    CITY_UP_LV = 7,
    ARENA_PK_1ST = 8,
    ARENA_BILL_NEAR = 9,
    DUNGEON_DNF_1ST_CLEAR = 10,
    DUNGEON_DNF_RANK_1ST_CLEAR = 11,
    DUNGEON_DNF_BEST_CLEAR = 12,
    GUILD_SUMMON_BOSS = 13,
    GUILD_BOSS_SKILLED = 14,
    GUILD_BOSS_ESCAPE = 15,
    GUILD_BOSS_REWARD = 16,
    ARENA_WIN_CONTINUE = 17,
    RES_HELP_REVENGE = 18,
    GUILD_RECRUIT_ADV = 19,
    GRAB_RED_PACKET = 25,
    GAIN_RED_FLAG = 26,
    GRAB_SHARE_GIFT = 27,
    WORLD_BOSS_ACTIVITY = 28,
    GAIN_MONTH_CARD = 29,
    GAIN_FST_PAY_GIFT = 30,
    GAIN_ADDITIVE_LG_GIFT = 31,
    HERO_QLT_BREAK = 32,
    GAIN_EPIC_HERO = 33,
    GUILD_WAR_ATV = 35,
    EXPEDITION_ATV = 36,
    START_KING_GIFT = 998,
    MYSTERY_BOX = 999,
    NET_ERROR = 1000,
};

enum class CHAT_MSG_TYPE { CHAT_MSG = 1, SYSTEM_MSG = 2 };

namespace CHAT_CHANNEL_TYPE {
inline constexpr int WORLD = 1, GUILD = 2;
}

/// One line of the older chat: what a player has written, or a notice of the system.
struct ChatRecord {
    CHAT_MSG_TYPE tp{};
    int chat_type = 0;  ///< the channel that shows it
    int type = 0;       ///< of a player's line the channel, of a notice its `SYSTEM_MSG_TYPE`
    int shownAs = 0;    ///< the same, or the notice as which a shared line is written
    double mtime = 0;   ///< milliseconds; 0 for an unusable time, so that the record counts as the oldest
    std::string name, content;
    std::string g_name;  ///< the writer's guild
    int vip = 0;
    bool active = false;          ///< the writer's VIP level
    std::optional<int> priority;  ///< only notices with one run over the screen, the lowest first
    int replay = 1;               ///< how often
    Data sent;                    ///< the whole record, for the fields that only one type has

    /// Identifies it.
    std::pair<int, double> key() const { return {type, mtime}; }
    bool isPlainLine() const {
        return tp == CHAT_MSG_TYPE::CHAT_MSG &&
               (shownAs == CHAT_CHANNEL_TYPE::WORLD || shownAs == CHAT_CHANNEL_TYPE::GUILD);
    }
};
using ChatRecordPtr = std::shared_ptr<const ChatRecord>;

/// The record's own channel counts unless one is given. Null for a record of no known channel or `tp`.
ChatRecordPtr readChatRecord(const Data& sent, std::optional<int> channel = {});
std::vector<ChatRecordPtr> readChatRecords(const Data& list, std::optional<int> channel = {});
