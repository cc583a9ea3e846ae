/*
 * Reads pushes whose bodies hold more than a list: two take a cell's place out of `mapCellData`,
 * the others name their fields for the common reading of records. A cell without coordinates stops
 * the reading with an exception.
 */
#include "game/world/map/MapPushes.h"

namespace {

/// A cell without its place can't be told from others.
MeshId placeOf(const Data& cell) {
    const auto x = cell["x"].asWhole(), y = cell["y"].asWhole();
    // No default will do, since (0, 0) is a cell of the map.
    if (!x || !y) throw std::runtime_error("a cell without its place");
    return {static_cast<int>(*x), static_cast<int>(*y)};
}

}  // namespace

Ack_Synchronize_Map_Data_Recv Ack_Synchronize_Map_Data_Recv::read(const Data& body) {
    const Data cell = body["mapCellData"];
    Ack_Synchronize_Map_Data_Recv push{placeOf(cell), {}};
    // A `tp` of 0 means that the cell has become empty: only its place goes on, and `cell` stays
    // without a value.
    if (cell["tp"].whole() != 0) push.cell = readServerRecord<MapDataStruct>(cell);
    return push;
}

Ack_Castle_Point Ack_Castle_Point::read(const Data& body) { return {placeOf(body["mapCellData"])}; }

template <>
Fields<Ack_Synchro_Self_Soldier_Num> fieldsOf() {
    using Push = Ack_Synchro_Self_Soldier_Num;
    return {{"to", &Push::to},
            {"lord", &Push::lord},
            {"soldier", &Push::soldier},
            {"hero", &Push::hero},
            {"title", &Push::title}};
}
template <>
Fields<Ack_Reinforce_DATA> fieldsOf() {
    return {{"now", &Ack_Reinforce_DATA::now}, {"max", &Ack_Reinforce_DATA::max}};
}
template <>
Fields<Ack_Arrest_Lord> fieldsOf() {
    return {{"num", &Ack_Arrest_Lord::num}};
}
template <>
Fields<Ack_Mass_Participant> fieldsOf() {
    using Push = Ack_Mass_Participant;
    return {{"massId", &Push::massId}, {"endTime", &Push::endTime}, {"participant", &Push::participant}};
}
template <>
Fields<Ack_Mass_Accelerate> fieldsOf() {
    using Push = Ack_Mass_Accelerate;
    return {{"massId", &Push::massId}, {"uid", &Push::uid}, {"endTime", &Push::endTime}};
}
template <>
Fields<Ack_Mass_Set_Out> fieldsOf() {
    return {{"massId", &Ack_Mass_Set_Out::massId}};
}
