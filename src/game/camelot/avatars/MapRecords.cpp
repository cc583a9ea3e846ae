/*
 * Ties the records of the shared maps to their structs in two ways. The fieldsOf tables name the
 * member that each key fills, and the functions below them describe the fields of a record with
 * their wire types. Both sides use the same key names, so a key renamed in one must be renamed in
 * the other.
 */
#include "game/camelot/avatars/MapRecords.h"

#include "base/Record.h"

template <>
Fields<GridPoint> fieldsOf() {
    // isTurning has no key here, so a cell filled through this table keeps it false.
    return {{"x", &GridPoint::x}, {"y", &GridPoint::y}};
}
template <>
Fields<MapPlayer> fieldsOf() {
    return {{"x", &MapPlayer::x},         {"y", &MapPlayer::y},     {"u", &MapPlayer::u},
            {"m", &MapPlayer::m},         {"w", &MapPlayer::w},     {"c", &MapPlayer::c},
            {"wp", &MapPlayer::wp},       {"n", &MapPlayer::n},     {"g", &MapPlayer::g},
            {"title", &MapPlayer::title}, {"gid", &MapPlayer::gid}, {"vip", &MapPlayer::vip}};
}
template <>
Fields<CamelotPlayers> fieldsOf() {
    return {{"list", &CamelotPlayers::list},
            {"robotMinNum", &CamelotPlayers::robotMinNum},
            {"robotMaxNum", &CamelotPlayers::robotMaxNum}};
}
template <>
Fields<CamelotPlayer> fieldsOf() {
    return {{"player", &CamelotPlayer::player}};
}
template <>
Fields<CamelotMove> fieldsOf() {
    return {{"u", &CamelotMove::u}, {"list", &CamelotMove::list}};
}
template <>
Fields<CamelotLeave> fieldsOf() {
    return {{"u", &CamelotLeave::u}};
}
template <>
Fields<CamelotRobots> fieldsOf() {
    return {{"robotMinNum", &CamelotRobots::robotMinNum}, {"robotMaxNum", &CamelotRobots::robotMaxNum}};
}

Protocol mapRecord(std::vector<Protocol::Field> fields) {
    // The code goes in front of whatever the caller lists: the 13 fields of mapPlayerFields()
    // become 14, with stp first.
    fields.insert(fields.begin(), defineDesc("stp", PT_UChar));
    return Protocol(std::move(fields));
}

std::vector<Protocol::Field> mapPlayerFields() {
    // p is described although fieldsOf<MapPlayer>() gives it no member, so its value does not
    // reach the struct.
    return {
        defineDesc("x", PT_UShort),     defineDesc("y", PT_UShort),         defineDesc("u", PT_MiniString),
        defineDesc("m", PT_UShort),     defineDesc("p", PT_UShort),         defineDesc("w", PT_UShort),
        defineDesc("c", PT_UShort),     defineDesc("wp", PT_UShort),        defineDesc("n", PT_MiniString),
        defineDesc("g", PT_MiniString), defineDesc("title", PT_MiniString), defineDesc("gid", PT_Int),
        defineDesc("vip", PT_UChar)};
}

Protocol mapPointProtocol() { return Protocol{{defineDesc("x", PT_UShort), defineDesc("y", PT_UShort)}}; }
