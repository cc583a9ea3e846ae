/*
 * Ties the keys of the wall's answers to the members that receive them, and builds the one request
 * body that is too long for the header. A key has to match the server's spelling, or its member
 * isn't filled.
 */
#include "game/wall/WallActions.h"

template <>
Fields<TrapWork> fieldsOf() {
    return {
        {"start_time", &TrapWork::start_time}, {"end_time", &TrapWork::end_time},
        {"total_time", &TrapWork::total_time}, {"num", &TrapWork::num},
        {"traps_list", &TrapWork::traps_list},
    };
}

template <>
Fields<City_Wall_View_Data::Answer> fieldsOf() {
    return {{"wall_data", &City_Wall_View_Data::Answer::wall_data}};
}

template <>
Fields<Train_Traps::Answer> fieldsOf() {
    return {{"traps_list", &Train_Traps::Answer::traps_list},
            {"train_data", &Train_Traps::Answer::train_data}};
}

template <>
Fields<Recovery_Traps::Answer> fieldsOf() {
    return {{"repair_data", &Recovery_Traps::Answer::repair_data}};
}

Data Recovery_Traps::fields() const {
    Data list = Data::map();
    // The kinds become keys of a nested map, and a count of 0 is sent like any other.
    for (const auto& [id, num] : traps_list) list.set(id, num);
    return Data::map({{"traps_list", list}, {"quick", quick}});
}
