#pragma once

#include "core/LorwickConfig.h"
#include "core/player/PlayerMessages.h"
#include "core/tables/CommonEnums.h"
#include "ui/rewards/RewardMessages.h"

#include <cstdint>
#include <functional>
#include <string>

/// The head that a new player has chosen.
struct SetLordIcon {
    std::string image;
};

/// The lord has risen.
struct LORD_LVUP {};
/// The same for screens; also when he only has a new level and no higher one.
struct LORD_LEVEL_UP {};

/// An event: the rating has risen while a screen was open. `watchSword` sends it.
struct HISTORY_SWORD_UP {
    std::int64_t sword = 0;
};

/// An event: the rating is higher than ever before.
struct LORD_SWORD_UPGRADE {
    std::int64_t sword = 0;
};

/// Which screens to open again when the player comes back from a stage.
struct SaveLordViews {
    ACCESS_WAY way{};
    std::string gear;  ///< a piece of equipment or a fashion
};

// --- Tips, see `TipsMessages.h`
struct EquipTips {
    std::string equip_idu;  ///< the piece, worn or in the bag
    std::string equip_id;   ///< what it is
    bool is_wear = false;
    int gem_s = 0;              ///< its forging level
    std::function<void()> fun;  ///< puts it on or takes it off, and closes the tip
    bool notFromLord = false;   ///< without that button
};
struct FashionTips {
    int fashion_id = 0;
    bool fashion_activaition = false;  ///< the suit is complete
    int fashion_streng = 0;
};
struct MountTips {
    std::string mount_id;
    bool is_unlock = false;  ///< the lord has it
};
/// Which shares of the lord's attributes a hero gets.
struct HeroAttrTips {
    std::string heroId;
};
/// What each super-VIP level does for the forge.
struct SvipForgeTips {};

struct REFERSH_LORD_STATE {};  ///< another one than before

/// The lord's own screen. The other screens of the feature stand in `LordViewMessages.h` and in the topics.
struct LordMain {
    bool withExpView = false;    ///< the experience dialog opens on top of it
    bool withEquipment = false;  ///< it begins with the pieces that he can wear
};

// --- For screens that show him
struct UPDATE_LORD_NAME {
    int type = 1;  ///< 1 name or level, 2 nickname
};
struct UPDATE_LORD_ANALYSIS_INFO {};  ///< his whole record is new
struct UPDATE_LORDFASHIONVIEW {
    int data = 0;  ///< 1: something was bought
};
struct SHOW_LORDMOUNTVIEW {};
struct UPDATE_LORDMOUNTVIEW {};
/// He rides another one, or none.
struct UPDATESAMLLDATA_LORDMOUNTVIEW {
    bool isRefused = false;  ///< all is as it was
};
struct UPDATEHAVADATA_LORDMOUNTVIEW {};  ///< there are more items
struct UPDATE_LORDTALENTVIEW {};
struct REFRESH_LEVELUPTALENTVIEW {};
struct REFRESH_LORD_SUIT_VIEW {};
struct REFRESH_SUIT_INFO_VIEW {};
/// An event: he has other talents than before.
struct LORD_TALENT_LVUP {};

// --- For the badges
/// He has talent points to spend.
struct HasTalentPoints {
    using Answer = bool;
};
/// A place of his is empty, and a piece for it lies in the bag.
struct CanWearEquip {
    using Answer = bool;
};
/// A piece of his can be advanced, and all that it costs is there.
struct CanAdvanceEquip {
    using Answer = bool;
};
/// A suit can be advanced, or a part of it activated.
struct CanRaiseSuit {
    std::string suit_id;
    using Answer = bool;
};

/// The screen on which fashions are collected and strengthened.
struct LordFashion {
    int tab = 1;             ///< 2: strengthening
    std::string fashion_id;  ///< the piece that is chosen there
};
/// The screen on which mounts are trained.
struct LordMount {
    int tab = 1;  ///< 2: special mounts
};
/// What could be done with the mounts; nothing answers before they are unlocked.
struct CanMount {
    enum Step { Train, Advance, Exchange, Breach } step;
    using Answer = bool;
};
struct CanStrengthenFashion {
    using Answer = bool;
};
