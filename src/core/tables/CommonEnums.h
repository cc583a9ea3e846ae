#pragma once

#include "base/ByNumber.h"
#include "engine/Geometry.h"

// Enumerations that the server and the config tables give as numbers.

/// The rank of a guild member.
enum class G_M_Status : ByNumber { Member = 1, Elite = 6, Controller = 7, DeputyLeader = 8, Leader = 9 };
/// What the guild member screen was opened for.
enum class G_M_V_Source : ByNumber {
    GMV_GuildMain = 0,
    GMV_Transport = 1,
    GMV_Reinforce = 2,
    GMV_Stationed = 3,
    GMV_Transfer = 4,
    GMV_OpenInformation = 5
};
/// What a guild member asks help for.
enum class G_H_Help : ByNumber { Building = 1, Technology = 2, UpgradeSoldier = 3 };
/// Who a mail of the player goes to.
enum class W_E_Type : ByNumber {
    Personal = 1,
    AllGuildMembers = 2,
    GM_BUG = 3,
    GM_COMPLAIN = 4,
    GM_SUGGEST = 5,
    GM_OTHER = 6
};
/// What the watchtower warns of.
enum class ObservationTower_Type : ByNumber {
    Investigation = 1,
    BeAttacked = 2,
    Mass = 3,
    Reinforce = 4,
    Transport = 5,
    BeStationed = 6
};
enum class SoldierType : ByNumber {
    Infantry = 1,
    Archer = 2,
    Cavalry = 3,
    Master = 4,
    Marines = 5,
    Bowling = 21,
    Bartizan = 22,
    Catapult = 23
};
/// `sort` of the soldier table.
enum class SoldierBigType : ByNumber { Trap = 2, UserSoldier = 3, SmallStrange = 4 };
/// The scenes in which a button of the main screen shows.
enum class MAINUI_TYPE : ByNumber {
    MT_All = 1,
    MT_City_Camelot = 2,
    MT_City_World = 3,
    MT_World_Camelot = 4,
    MT_City = 5,
    MT_World = 6,
    MT_Camelot = 7
};
/// The bars of the main screen.
enum class MAINUI_POS : ByNumber {
    MP_Right_Top = 1,
    MP_Buttom = 2,
    MP_Left = 3,
    MP_Right = 4,
    MP_Left_Buttom = 5,
    MP_Right_Buttom = 6,
    MP_Left_Top = 7,
    MP_Menu = 8
};
/// Where the lord is.
enum class LordState : ByNumber {
    LORD_STATE_NORMAL = 1,
    LORD_STATE_MARCH = 2,
    LORD_STATE_SHELTER = 3,
    LORD_STATE_DIED = 4,
    LORD_STATE_PRISON = 5
};
enum class JailState : ByNumber {
    JAIL_STATE_ESCAPE = 1,
    JAIL_STATE_KILL_WAIT = 2,
    JAIL_STATE_POISON = 3,
    JAIL_STATE_KILL = 4
};
/// What a queue cell counts down; `buildFree` and `techFree` are the idle ones.
enum class EnumQueue : ByNumber {
    march = 1,
    hospital = 2,
    build = 3,
    training = 4,
    tech = 5,
    shelter = 6,
    transform = 7,
    buildTraps = 8,
    fixWall = 9,
    fixTraps = 10,
    diamondFactory = 11,
    rally = 12,
    buildFree = 13,
    techFree = 14
};
inline constexpr Size QueueViewCellSize{250, 30};
inline constexpr int EMAIL_SHOW_VIEW_NUMS = 4;  ///< how many mails a list adds in one step

enum class NPCID : ByNumber {
    KING_LORWICK = 10001,
    GUINEVERE = 10002,
    MERLIN = 10003,
    LANCELOT = 10004,
    KOVAN = 10005,
    NIMUE = 10006,
    MORGANA = 10007,
    VYVYAN = 10008,
    KAI = 10009,
    BILLY = 10010,
    FALAT = 10011,
    KAGANA = 10012,
    VILYA = 10013,
    HARRY = 10014,
    PORTAL_DUPLICATE = 20001,
    PORTAL_MAINCITY = 20002
};
