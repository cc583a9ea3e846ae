#pragma once

#include "base/ByNumber.h"

// The game's compile-time switches, and the enumerations that many features share.

// --- Tutorial and story
inline constexpr bool SKIP_GUIDE = false;        ///< no tutorial; new players choose their first hero at once
inline constexpr bool ENABLE_SKIP_PLOT = false;  ///< a button that skips story dialogues
inline constexpr bool MICRO_GUIDE = true;        ///< weak hints
inline constexpr bool SHOW_GUIDE_MASK_LAYER = false;  ///< outlines what the mask of the tutorial covers

// --- Features
inline constexpr bool PEERAGE = false;  ///< titles on walking avatars
inline constexpr bool OPEN_ANCIENT_EXPEDITION = true;
inline constexpr bool OPEN_RED_DOT = false;
inline constexpr bool OPEN_TARGET_GIFT = true;
inline constexpr bool OPEN_LOCAL_PUSH_NOTICE = false;
inline constexpr bool OPEN_CROSS_ARENA = true;
inline constexpr bool OPEN_RANDOM_BOX = true;
inline constexpr bool CLOSE_GEM_Entrance = false;
inline constexpr bool OPEN_THEME_ACTIVITY = false;
inline constexpr bool BATTLE_TEMPORARY_ENTRY = false;
/// Whether a speed-up item for a build queue is sent as the building's own request.
inline constexpr bool USE_BUILD_ITEM_ACCERATE_INTERFACE = false;
// These features are always on; no code reads the switches any more.
inline constexpr bool OPEN_WORLD_SERVER_LV = true, OPEN_LORD_SUIT = true, USE_DEFAULT_HEAD = true,
                      SHOW_TILESPRITE_MESHID = true, LOG_BATTLE_REQUEST_DATA = true,
                      IS_ADD_NEWPLAYER_GUIDE_STEP = true;

// --- Developers
inline constexpr bool DEBUG_VIEW = false;
inline constexpr bool SHOW_MEMORY = false;  ///< on the main screen
inline constexpr bool SHOW_MEMORY_DISPLAY_BTN = false;
inline constexpr bool ENABLE_LOG = true;       ///< the log goes to the file of the day, too
inline constexpr bool ENABLE_NET_LOG = false;  ///< requests and answers, in a file of their own
inline constexpr bool IS_REPORT_BUG = true;    ///< errors go to the server

inline constexpr const char *M_SUCCESS = "success", *M_FAIL = "fail";  ///< `msg` of the server's answers
inline constexpr const char* IMAGE_FORMATE = ".png";
inline constexpr const char* UPD_PATH = "upd/res/";  ///< updated resources, below the writable folder
inline constexpr const char* DEFAULT_TEXT_INPUT_IMAGE = "bar.png";
inline constexpr int FIXED_SCREEN_WIDTH = 960;  ///< what layouts of whole screens are drawn for
inline constexpr int FIXED_SCREEN_HEIGHT = 640;

/// The severity of an error that the client reports to the server.
enum class BUG_LEVEL {
    eLow = 0,
    eMiddle = 1,
    eHigh = 2,
    eData = 3,  ///< a record of the server lacks something
    eResource = 10000,
    eFunction = 10001,
    eGuild = 10002
};

enum class BATTLE_REPLAY_TYPE { INSTANT = 1, HISTORY = 2 };
enum class BATTLE_CAMP { WE = 1, ENEMY = 2 };
/// Formations as the server numbers them.
enum class FORMATION_PROXY_TYPE { PRESET = 0, ARENA = 1, DEFENCE = 2, ANCIENT_EP = 5, WORLDBOSS = 6 };
enum class DUNGEON_TYPE : ByNumber { NOR = 1, ELITE = 2, HERO = 3 };
/// The subject of the server's general "refresh" push.
enum class COM_REFRESH_TYPE { PEERAGE_ADD = 1, GIFT_SENDER_INFO = 5 };
/// The screen that sent the player to a stage for an item. It opens again on the player's return.
enum class ACCESS_WAY {
    None = 0,
    militaryCompose = 1,
    heroSkillItem = 2,
    heroBrowseSoul = 3,
    heroMainSoul = 4,
    forgingHouseLvUp = 5,
    forgingHouseStreng = 6,
    lordFashionStreng = 7,
    lordMountStreng = 8
};

enum class ICON_TYPE {
    ITEM = 1,
    ITEM_NO_RRAME = 2,
    HERO_EXP = 3,
    SKILL = 4,
    HERO = 5,
    LIGHT_ITEM = 6,
    SPRITE = 8
};
/// The side lengths of square icons, in points.
enum ICON_SIZE { S20_20 = 20, S28_28 = 28, S40_40 = 40, S60_60 = 60, S70_70 = 70, S80_80 = 80 };

enum class TIPS_TYPE {
    ITEM = 1,
    SKILL = 2,
    SOUL_STONE = 3,
    EQUIP = 4,
    RANK = 5,
    LABEL = 6,
    UITIPS = 7,
    MOUNT = 8,
    FASHION = 9,
    DAILYTASK = 10,
    RES_ITEM = 11,
    VIP_ITEM = 12,
    QUEUE_ITEM = 14,
    DOUBLEREWARD = 15,
    HERO_ATTR = 16,
    SOLDIER_BOX = 17,
    HERO_INFO = 19,
    GEM_INFO = 20,
    SVIP_FORGE = 21
};

/// Notices that the phone shows while the game is not running.
enum class PN_ID {
    POWER_FEAST = 1,
    BUILD_FREE = 2,
    GUILD_WAR_S = 3,
    SOLDIER_RECRUIT = 4,
    RES_PRODUCE_F = 5,
    W_BOSS_S = 6,
    G_BOSS_S = 7,
    D_FACTORY_F = 8,
    SUMMON_FREE = 9
};

/// Keys of the red dots.
struct RED_DOT {
    static constexpr const char* ARENA_ADMIRED = "rd_arena_admired";
    static constexpr const char* CHAT_MSG = "rd_chat_msg";
    static constexpr const char* CROSS_ARENA_ADMIRED = "rd_cross_arena_admired";
    static constexpr const char* EQUIP_CAN_FORGE = "rd_equip_can_forge";
    static constexpr const char* EQUIP_CAN_INSERT_GEM = "rd_equip_can_insert_gem";
    static constexpr const char* FORMAT_SOLDIER = "rd_format_soldier";
    static constexpr const char* GEM_CAN_COMPOSE = "rd_gem_can_compose";
    static constexpr const char* GUILD_TIP = "rd_guild_tip";
    static constexpr const char* HERO_ATV_TSKL = "rd_hero_atv_team_sk";
    static constexpr const char* HERO_CALL = "rd_hero_call";
    static constexpr const char* HERO_RANK = "rd_hero_rank";
    static constexpr const char* HERO_UP_ASCEND = "rd_hero_up_ascend";
    static constexpr const char* HERO_UP_SKILL = "rd_hero_up_skill";
    static constexpr const char* HERO_UP_STAR = "rd_hero_up_star";
    static constexpr const char* LORD_EQUIP_WEAR = "rd_lord_equip_wear";
    static constexpr const char* LORD_EQ_STR = "rd_lord_eq_str";
    static constexpr const char* LORD_EQ_UP_ASCEND = "rd_lord_eq_up_ascend";
    static constexpr const char* LORD_FASHION = "rd_lord_fashion";
    static constexpr const char* LORD_MOUNT = "rd_lord_mount";
    static constexpr const char* LORD_SPECIAL_MOUNT = "rd_lord_special_mount";
    static constexpr const char* LORD_SUIT = "rd_lord_suit";
    static constexpr const char* MAIL = "rd_mail";
    static constexpr const char* NOOB_LOGIN_GIFT = "rd_noob_login_gift";
    static constexpr const char* NPC_DIALOG_ENTRY = "rd_npc_dialog_entry";
    static constexpr const char* OTHER = "rd_other";
    static constexpr const char* REWARD_ACTIVITIES = "rd_reward_activities";
    static constexpr const char* REWARD_COM = "rd_reward_com";
    static constexpr const char* REWARD_DUNGEON = "rd_reward_dungeon";
    static constexpr const char* REWARD_DUNGEON_BOSS = "rd_reward_dungeon_boss";
    static constexpr const char* REWARD_DUNGEON_DNF = "rd_reward_dungeon_dnf";
    static constexpr const char* REWARD_NEWSERVER = "rd_new_server";
    static constexpr const char* REWARD_RES = "rd_reward_res";
    static constexpr const char* REWARD_TASK = "rd_reward_task";
    static constexpr const char* SEVEN_DAY_TASK = "rd_seven_day_task";
    static constexpr const char* SEVEN_DAY_TASK_2 = "rd_seven_day_task_2";
    static constexpr const char* SOLDIER = "rd_soldier";
    static constexpr const char* TASK = "rd_task";
    static constexpr const char* TASK_GROWTH = "rd_task_growth";
    static constexpr const char* THEME_ACTIVITY = "rd_theme_activity";
    static constexpr const char* WORLDBOSS_DOT = "rd_world_boss";
};
