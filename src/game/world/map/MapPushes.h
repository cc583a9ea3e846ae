/*
 * Gives a struct to each push, with the `code` under which it comes. Bodies are read in three
 * ways: pushes with a list inherit `ListPush::read`, some have a `read` of their own, and others
 * are described by `fieldsOf` in the source file. A few carry no fields, so that their arrival is
 * all they tell.
 */
#pragma once

#include "core/tables/ServerRecord.h"
#include "game/world/marches/MarchRecords.h"
#include "net/gate/SCommandBase.h"

#include <optional>
#include <string>
#include <vector>

// What the gate tells of the map, of marches and of rallies.

/// A push that brings a list of records under one name. Without it the list is empty.
template <class Push, class Record>
struct ListPush {
    std::vector<Record> list;
    // Set from the field itself: an absent list leaves `list` empty too, so its size can't tell
    // the two cases apart.
    bool isThere = false;
    // `Push` is the derived struct itself, which gives the field's `name` and must be
    // constructible without arguments. The result is of that type, so the caller gets the push and
    // not the base.
    static Push read(const Data& body) {
        const Data list = body[Push::name];
        Push push;
        push.list = readServerRecords<Record>(list);
        push.isThere = static_cast<bool>(list);
        return push;
    }
};

// --- Cells
struct Ack_Map_Data_Recv : ListPush<Ack_Map_Data_Recv, MapDataStruct> {
    static constexpr STPCODE code{"Ack_Map_Data_Recv"};
    static constexpr const char* name = "mapCellData";
};
// The place stands beside the cell because a cell that became empty still has to be named.
struct Ack_Synchronize_Map_Data_Recv {
    static constexpr STPCODE code{"Ack_Synchronize_Map_Data_Recv"};
    MeshId meshId;
    std::optional<MapDataStruct> cell;  ///< nothing once it is empty
    static Ack_Synchronize_Map_Data_Recv read(const Data& body);
};
struct Ack_Castle_Point {
    static constexpr STPCODE code{"Ack_Castle_Point"};
    MeshId meshId;
    static Ack_Castle_Point read(const Data& body);
};
struct Ack_Map_Mesh_Detailed_Data_Recv {
    static constexpr STPCODE code{"Ack_Map_Mesh_Detailed_Data_Recv"};
    MapMeshDetailDataStruct cell;
    // The record's fields lie in the body itself, not under a name.
    static Ack_Map_Mesh_Detailed_Data_Recv read(const Data& body) {
        return {readServerRecord<MapMeshDetailDataStruct>(body)};
    }
};

// --- Marches on the map
struct Ack_Map_March_Recv : ListPush<Ack_Map_March_Recv, MarchDataStruct> {
    static constexpr STPCODE code{"Ack_Map_March_Recv"};
    static constexpr const char* name = "marchInfo";
};
// Has the same field and records as `Ack_Map_March_Recv`; only the code tells them apart.
struct Ack_Map_March_Synchro_Recv : ListPush<Ack_Map_March_Synchro_Recv, MarchDataStruct> {
    static constexpr STPCODE code{"Ack_Map_March_Synchro_Recv"};
    static constexpr const char* name = "marchInfo";
};

// --- The player's own troops
struct Ack_Synchro_Self_Soldier_Num {
    static constexpr STPCODE code{"Ack_Synchro_Self_Soldier_Num"};
    int to = 0;  ///< 1: the heroes have left
    std::optional<int> lord;
    Data soldier;
    std::vector<KV> hero;
    Data title;
};
struct Ack_March_Queue_List_Data : ListPush<Ack_March_Queue_List_Data, MarchQueueDataStruct> {
    static constexpr STPCODE code{"Ack_March_Queue_List_Data"};
    static constexpr const char* name = "marchQueueInfo";
};
// `marchQueueInfo` is a single record here, but a list in `Ack_March_Queue_List_Data`.
struct Ack_March_Queue_Data {
    static constexpr STPCODE code{"Ack_March_Queue_Data"};
    MarchQueueDataStruct march;
    static Ack_March_Queue_Data read(const Data& body) {
        return {readServerRecord<MarchQueueDataStruct>(body["marchQueueInfo"])};
    }
};
struct Ack_Reinforce_DATA {
    static constexpr STPCODE code{"Ack_Reinforce_DATA"};
    int now = 0;
    // Optional, so that a limit that wasn't sent differs from a limit of 0.
    std::optional<int> max;
};
struct Ack_Arrest_Lord {
    static constexpr STPCODE code{"Ack_Arrest_Lord"};
    int num = 0;
};
/// The buffs themselves come otherwise.
struct Ack_Buff {
    static constexpr STPCODE code{"Ack_Buff"};
};

// --- Rallies
struct Ack_Mass_Publisher {
    static constexpr STPCODE code{"Ack_Mass_Publisher"};
    MassDataStruct rally;
    static Ack_Mass_Publisher read(const Data& body) { return {readServerRecord<MassDataStruct>(body)}; }
};
struct Ack_Mass_View_Data : ListPush<Ack_Mass_View_Data, MassDataStruct> {
    static constexpr STPCODE code{"Ack_Mass_View_Data"};
    static constexpr const char* name = "massList";
};
struct Ack_Publisher_Repatriate {
    static constexpr STPCODE code{"Ack_Publisher_Repatriate"};
    // There is nothing to take from the body, yet it must be readable.
    static constexpr auto needs = PushBody::Readable;
};
struct Ack_Mass_Cancle {
    static constexpr STPCODE code{"Ack_Mass_Cancle"};
    static constexpr auto needs = PushBody::Readable;
};
struct Ack_Mass_Participant {
    static constexpr STPCODE code{"Ack_Mass_Participant"};
    std::string massId;
    double endTime = 0;
    MassParticipants participant;
};
struct Ack_Mass_Accelerate {
    static constexpr STPCODE code{"Ack_Mass_Accelerate"};
    std::optional<std::string> massId;  ///< nothing for the garrison of a wonder
    std::optional<std::string> uid;
    // Optional, unlike that of `Ack_Mass_Participant`, so check it before use.
    std::optional<double> endTime;
};
struct Ack_Mass_Set_Out {
    static constexpr STPCODE code{"Ack_Mass_Set_Out"};
    std::string massId;
};
