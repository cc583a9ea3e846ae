/*
 * Turns the barracks requests into the fields that are sent and their replies into answers. Simple
 * answers are described by a field list, while the list of soldiers has a reader of its own.
 */
#include "game/army/barracks/BarracksActions.h"

template <>
Fields<Train_Soldier::Answer> fieldsOf() {
    return {{"end_time", &Train_Soldier::Answer::end_time}};
}

template <>
Fields<Finish_Training::Answer> fieldsOf() {
    return {{"soldier_id", &Finish_Training::Answer::soldier_id}, {"num", &Finish_Training::Answer::num}};
}

Data Train_Soldier::fields() const {
    return Data::map({{"build_idu", build_idu},
                      {"soldier_id", soldier_id},
                      {"num_soldier", num_soldier},
                      {"quick", quick}});
}

Data Finish_Training::fields() const { return Data::map({{"build_idu", build_idu}, {"type", type}}); }

// A reply without the list leaves `soldier_list` unset instead of giving an empty map, so "not
// told" isn't taken for "has no soldiers".
Get_User_Soldier::Answer Get_User_Soldier::read(const Data& info) {
    if (const Data list = info["soldier_list"]) return {readServerMap<SoldierDataStruct>(list)};
    return {};
}

Data Fire_Soldier::fields() const {
    return Data::map({{"soldier_id", soldier_id}, {"num_soldier", num_soldier}, {"type", type}});
}
