#pragma once

#include "base/Data.h"
#include "core/tables/CommonEnums.h"
#include "engine/nodes/Node.h"
#include "game/world/marches/MarchRecords.h"
#include "net/NetMessages.h"
#include "ui/scenes/SceneMessages.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

// --- The world map and the screen over it
struct SHOW_WORLDMAP_KERNEL {};
struct SHOW_WORLDMAPUIVIEW {};

/// A place in a kingdom.
struct MapPlace {
    int kingdom = 0;
    MeshId meshId;
};

// --- Where the map goes. From the city they wait until the map has its data.
struct FOCUS_MESH_POS : MapPlace {};
struct FOCUS_MARCH_TROOPS {
    MarchQueueDataStruct march;
};
struct AUTO_COLLECT_RES {
    std::string resType;  ///< `ResType`
};
/// A march of the player's own, one that joins a rally, or the garrison of a wonder.
struct MarchToHurry {
    std::string marchId;
    std::string uid;  ///< of another player's march
    std::string massId;
    std::string wonderId;
};
// --- What the map tells
struct TOUCH_TILE {
    std::optional<MeshId> meshId;
};
struct TOUCH_MARCH_ANIMATION {
    std::string marchId;
};
struct MARCH_CREEP_ARRIVE {
    std::string marchId;
};
struct SC_MAP_DETAIL_DATA {
    MapMeshDetailDataStruct cell;
};
struct OPEN_BOOKMARKERVIEW : MapPlace {
    bool noPrompt = false;
    Data options;  ///< what the bookmark's screen needs besides
};
/// The map has another cell in its middle.
struct MOVE_MAP_NODE_MSG {
    MeshId centerMeshId;
};
/// The frame around the touched cell goes.
struct REMOVE_TILE_SELECTED_SPRITE {};

// --- The compass stands while the player's own castle is off the screen
struct SHOW_COMPRESS {};
struct REMOVE_COMPRESS {};
struct REFERSH_COMPRESS {
    MeshId newCenterMeshId;
};

// --- Screens on which marches are made ready. Each ends with `requestMarch`.

/// To whom or where a march goes.
struct MarchTarget : MapPlace {
    March_Type marchType{};
    std::string name;  ///< of the lord there
    std::string head;
    G_M_Status status{};  ///< his grade in the player's guild
};
/// Heroes, soldiers and the lord.
struct SHOW_ACTIONVIEW : MarchTarget {
    std::optional<int> canHelpNum;  ///< the room that the member's embassy has left
    std::string massId;             ///< the rally that it joins
    int lastTime = 0;               ///< seconds for which the rally that it calls waits for others
    std::string time_id;            ///< hides the troops in the sanctuary for this time; nobody marches
};
struct SHOW_TRANSPORTVIEW : MarchTarget {};
struct SHOW_INVESTIGATIONVIEW : MarchTarget {};  ///< scouts
struct SHOW_MASSVIEW : MarchTarget {};           ///< for how long a rally waits
/// The heroes who may go along.
struct SHOW_SELECTHEROVIEW {
    March_Type marchType{};
    int limit = 0;
    std::vector<std::string> selected;
    std::function<void(const std::vector<std::string>&)> onChosen;
};

// --- Screens of the map, mostly opened by a tap on it
struct SHOW_LOOKCASTLEJOINVIEW : MapPlace {};  ///< the player's own castle
struct SHOW_LOOKCASTLEPLAYVIEW : MapPlace {};  ///< one of the own guild
struct SHOW_LOOKCASTLEATTACKVIEW : MapPlace {
    std::string guildId;
};
struct REMOVE_LOOKCASTLEATTACKVIEW {};
struct SHOW_CASTLE_WANTED_VIEW {};
/// The lords in the prison of the castle that was touched last.
struct SHOW_CASTLE_WANTED_LIST_VIEW {
    std::vector<KV> jailList;
};
struct SHOW_CAMPSITEVIEW : MapPlace {};
struct SHOW_RESOURCESVIEW : MapPlace {
    March_Type marchType = March_Type::MARCH_TP_COLLECT;
    std::optional<MapMeshDetailDataStruct> detailData;
};
struct SHOW_VAGUEVIEW : MapPlace {
    March_Type marchType = March_Type::MARCH_TP_NPC;
};
struct SHOW_NESTVIEW : MapPlace {
    March_Type marchType = March_Type::MARCH_TP_BOSS;
};
struct SHOW_WONDER_PROMPT_VIEW : MapPlace {};
struct SHOW_TRANSFERVIEW {
    MeshId meshId;
};
/// Moves the player's city there.
struct SHOW_DELIVERYVIEW {
    MeshId meshId;
};
struct SHOW_MARCH_INFO_VIEW {
    std::string marchId;
};
struct SHOW_BOOKMARKERVIEW : MapPlace {
    bool UpdateBookmark = false;
    std::string name;  ///< of the bookmark that is changed
    Data options;
};
struct SHOW_BOOKMARKFOLDERVIEW {};
struct SHOW_SEARCHVIEW {};

// --- Questions to the world's state
struct OwnKingdom {
    using Answer = int;
};
/// The player, as the login names him.
struct OwnUid {
    using Answer = std::string;
};
/// The player, as the map names players.
struct OwnUidk {
    using Answer = std::string;
};

/// The map shows how the army fights the monster.
struct ShowAttackOnCreep {
    std::string marchId;
};

// --- What the gate and the kingdom tell the map's screens. They read the state from the commands.
struct SHOW_REQUEST_DATA_LOADING {
    bool isShow = false;
};
struct UPDATE_MAP_MESH_DATA {};
struct UPDATE_MAP_MESH_CELL_DATA {
    MeshId meshId;
};
struct UPDATE_MAP_MESH_DELIVERY_DATA : UPDATE_MAP_MESH_CELL_DATA {};
struct UPDATE_MAP_MARCH_DATA {
    std::optional<std::vector<std::string>> list;  ///< the marches; nothing: all of them
};
struct MOVE_MAP_NODE {
    MeshId centerMeshId;
};
struct UPDATE_LEGIONINFOVIEW {};
struct REFERSH_MASS_DATA {};
struct SHOW_PARTAKEMASSVIEW {
    enum Side { Publisher = 1, Attacked = 2 };
    int tp = Publisher;  ///< the side on which the player's guild stands
    MassDataStruct options;
};
struct REFRESH_PARTAKEMASSVIEW {};
struct REMOVE_PARTAKEMASSVIEW {};
struct SC_MASS_PARTICIPANT_ACCELEATE {
    std::string massId;  ///< empty for the garrison of a wonder
    std::string uid;
    double endTime = 0;
};
/// Reinforcements at the castle of a guild member.
struct REFRESH_CHECK_GUILD_HELP_VIEW {
    int now = 0;
    std::optional<int> max;
};
struct SC_WONDER_ARMY_DATA {};
struct SC_BOOKMARK_DATA {};
struct UPDATE_NPC_FORMATION {};

// --- For the main screen
/// What the player's marches against monsters cost.
struct ActionPower {
    struct Answer {
        double power = 0;
        double limit = 0;
    };
};
struct UPDATE_ACTION_POWER_DATA {};
struct SHOW_WORLD_THUMBNAIL_VIEW {};

struct UPDATE_OBSERVATION_TOWER_PROMPT {};

/// All rallies that the player's guild sees: the guilds that have called them, and those at which they aim.
struct Rallies {
    struct Rally {
        std::string publisher, assailant;
    };
    using Answer = std::vector<Rally>;
};
