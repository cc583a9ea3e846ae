/*
 * Names the fields by which answers are read into structs and requests are written as Data; of the
 * two study requests only Study_Technology sends the level to reach.
 */
#include "game/research/TechnologyActions.h"

template <>
Fields<Get_All_Technology::Answer> fieldsOf() {
    return {{"tech", &Get_All_Technology::Answer::tech}};
}

template <>
Fields<Study_Technology::Answer> fieldsOf() {
    return {{"end_time", &Study_Technology::Answer::end_time}};
}

Data Study_Technology::fields() const {
    return Data::map(
        {{"build_idu", build_idu}, {"tech_id", tech_id}, {"tech_type", tech_type}, {"tech_lv", tech_lv}});
}

Data Study_Technology_At_Once::fields() const {
    return Data::map({{"build_idu", build_idu}, {"tech_id", tech_id}, {"tech_type", tech_type}});
}
