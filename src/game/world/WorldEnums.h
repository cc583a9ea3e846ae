#pragma once

#include "base/ByNumber.h"
#include "base/Data.h"
#include "engine/Geometry.h"

#include <string_view>

// Kinds of the world map.

enum class TileProperties : ByNumber { NoBuildings = 1, WonderGrassland = 2, Wonder = 3 };
/// What stands on a cell.
enum class TerrainType : ByNumber { Castle = 1, Camp = 2, Resource = 3, Creeps = 4, Nest = 5, Wonder = 6 };
enum class March_State : ByNumber { Null = 0, Go = 1, Back = 2, End = 3, Stay = 4 };
enum class March_Type : ByNumber {
    MARCH_TP_NULL = 0,
    MARCH_TP_OCCUPY = 1,
    MARCH_TP_TRANSPORT = 2,
    MARCH_TP_HELP = 3,
    MARCH_TP_GARRISON = 4,
    MARCH_TP_COLLECT = 5,
    MARCH_TP_SCOUT = 6,
    MARCH_TP_ATK = 7,
    MARCH_TP_RALLY_ATK = 8,
    MARCH_TP_RALLY = 9,
    MARCH_TP_DEF = 10,
    MARCH_TP_NPC = 11,
    MARCH_TP_BOSS = 12,
    MARCH_TP_WONDER = 13,
    MARCH_TP_LORD_BACK = 14
};
/// The colours of march lines.
enum class March_Line_Type : ByNumber {
    Green = 1,
    Wathet = 2,
    Orange = 3,
    Red = 4,
    Blue = 5,
    White = 6,
    Orange_2 = 7
};
/// Monsters.
enum class CreepsType : ByNumber {
    FieryDragon = 1,
    Spider = 2,
    Scorpion = 3,
    PumpkinMonster = 4,
    GreatAxeHercules = 5,
    ShadowKiller = 6,
    DogMaster = 7,
    Destroyer = 8,
    RageBear = 9
};
enum class World_Flag : ByNumber {
    small_red_flag = 1,
    small_blue_flag = 2,
    big_red_flag = 3,
    big_green_flag = 4,
    big_blue_flag = 5
};
enum class BookmarkType : ByNumber { BestLove = 1, Friend = 2, Enemy = 3 };
/// The great wonder of a kingdom and its fortresses.
enum class WonderType : ByNumber {
    Wonder_Big = 100,
    Wonder_Fortress_Blade = 101,
    Wonder_Fortress_Follow = 102,
    Wonder_Fortress_Aurora = 103,
    Wonder_Fortress_VastSky = 104,
    Wonder_Fortress_Flames = 105,
    Wonder_Fortress_Rock = 106
};
enum class Wonder_State : ByNumber { Peace = 0, Fight = 1 };

/// Where an army on the map can be touched.
inline constexpr Size March_Animation_Area{100, 100};
inline constexpr bool Show_March_Animation_Area_DEBUG = false;  ///< draws it

inline constexpr bool ONLY_SHOW_TILE_MAP = false;  ///< asks for no cells and shows the bare land
inline constexpr bool SHOW_TILE_MESHID = false;    ///< writes the place of a cell on what stands there
/// 0: what stands on the map has no level flags; 1: they are bare; else they show the level.
inline constexpr int SHOW_FLAG_LEVEL = 2;

/// Drawing orders of the map.
struct ZOrder_Tilesets {
    enum {
        grass_soil = 0,
        water_snow = 1,
        mountain = 2,
        thing = 3,
        wood2 = 3,
        wood = 4,
        Witherbark = 5,
        Resources = 6,
        castle = 7,
        creeps = 8,
        wonder = 8,
        shield = 9,
        flag = 10,
        deliveryEffect = 11,
        smoke = 21,
        fire = 22,
        lordLock = 25,
        kingdomTitle = 26,
        labelDesBg = 27,
        marchLine = 30,
        marchActionOrdinary = 31,
        marchActionSenior = 32,
        marchActionTruck = 33,
        mask = 100
    };
};

/// Resources as the map's records name them: as texts.
struct ResType {
    static constexpr std::string_view Foodstuff = "1", Wood = "2", Stone = "3", Iron = "4", Gold = "5";
};
/// The code of a resource in costs and rewards; "" for anything else.
std::string_view ResType2Key(const Data& type);

/// What a city on the map suffers, as a cell's `attack` gives it.
struct CityWallState {
    static constexpr std::string_view Normal = "0", Smoke = "1", Fire = "2";
};

/// The pictures of flags, and of the arrows along a march line.
const char* World_Flag_FN(World_Flag flag);
const char* LineArrowName(March_Line_Type colour);

/// Animations of armies and monsters on the map.
struct MarchActionState {
    static constexpr const char *walk = "walk", *stand = "stand", *atk = "atk";
};
struct CreepsActionState {
    static constexpr const char *stand = "stand", *atk = "atk", *beatk = "beatk", *die = "die";
};
