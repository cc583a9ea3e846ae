#pragma once

#include "game/world/WorldRecords.h"

#include <map>
#include <optional>
#include <string>
#include <utility>
#include <vector>

class Reading;

// What the server tells of marches and of rallies. Times are seconds on its clock.

// --- Marches

/// A march that the map shows.
struct MarchDataStruct {
    std::string marchId;
    March_Type type{};
    March_State state{};
    double startTime = 0, endTime = 0;
    int startX = 0, startY = 0;
    int endX = 0, endY = 0;
    std::string guildName;
    std::string guildId = "0";
    std::string userName;
    std::string uid;
    std::string dstUid;  ///< the player who is its target

    void completed();
    MeshId beginMeshId() const { return {startX, startY}; }
    MeshId endMeshId() const { return {endX, endY}; }
};

/// Where an army is sent, and what it is after.
struct ExpeditionDataStruct {
    int kingdom = 0;
    int x = 0, y = 0;
    TerrainType type{};
    Data formation;
    Data resources;
};

/// A march of the player's own.
struct MarchQueueDataStruct {
    std::string marchId;
    March_Type type{};
    TerrainType terrainType{};  ///< of the target
    std::string terrainInfoType = "0";
    March_State state{};
    double startTime = 0, endTime = 0;
    int startX = 0, startY = 0;
    int endX = 0, endY = 0;
    std::string targetGuildName;
    std::string targetName;
    int targetKingdom = 0;
    int targetLv = 0;
    std::string massId;
    int weight = 0;
    int legionScale = 0;  ///< soldiers
    FormationDataStruct formation;

    void completed();
    MeshId beginMeshId() const { return {startX, startY}; }
    MeshId endMeshId() const { return {endX, endY}; }
};

/// What the player asks the server to send out.
struct MarchOrder {
    March_Type tp{};
    int k = 0;  ///< the kingdom
    MeshId target;
    FormationDataStruct formation;
    std::string massId;  ///< the rally that it joins
    int lastTime = 0;    ///< seconds for which the rally that it calls waits for others
    Amounts<int> goods;  ///< of a transport, by their codes

    Data fields() const;
};

// --- Rallies

/// The leader of a rally and his army.
struct MassPublisherDataStruct {
    std::string uid;
    std::string name;
    std::string headUrl;
    int head = 0;
    std::string guildId = "0";
    std::string guildName, guildShortName;
    int kingdom = 0;
    int x = 0, y = 0;
    std::string marchId = "0";
    std::string isGo = "0";  ///< "1" once the rally has set out
    double startTime = 0, endTime = 0;
    double lastTime = 0;  ///< how long it gathers
    double onTime = 0;
    int soldierSum = 0;
    int scale = 0;
    std::string lord = "0";
    std::vector<KV> soldier, hero;

    void completed();
    MeshId meshId() const { return {x, y}; }
};

struct MassParticipantDataStruct {
    std::string uid;
    std::string name;
    std::string headUrl;
    std::string head = "1001";
    std::string guildName, guildShortName;
    int soldierSum = 0;
    double startTime = 0, endTime = 0;
    std::string marchId = "0";
    std::vector<KV> soldier;
};

/// The target of a rally: a city, a boss or a wonder.
struct AssailantDataStruct {
    std::string uid;
    std::string name;
    std::string headUrl;
    std::string head = "1001";
    std::string guildId;
    std::string guildName, guildShortName;
    int kingdom = 0;
    std::string bossId;
    std::string bossLv;
    int x = 0, y = 0;
    int soldierSum = 0;
    int wonderId = 0;  ///< `WonderType`

    MeshId meshId() const { return {x, y}; }
};

/// By their uids.
struct MassParticipants : std::map<std::string, MassParticipantDataStruct> {};
bool readValue(MassParticipants& participants, const Data& data, Reading& reading);

struct MassDataStruct {
    std::string massId;
    double endTime = 0;
    MassPublisherDataStruct publisher;
    MassParticipants participant;
    AssailantDataStruct assailant;

    void completed();
};
