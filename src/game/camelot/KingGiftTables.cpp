/*
 * Ties the column names of three config tables to the members of their row structs, and reads the
 * daily limit on boxes from a fourth table of plain numbers.
 */
#include "game/camelot/KingGiftTables.h"

template <>
Fields<CamelotGiftRow> fieldsOf() {
    return {{"limit", &CamelotGiftRow::limit},
            {"open_time", &CamelotGiftRow::open_time},
            {"reward", &CamelotGiftRow::reward}};
}

template <>
Fields<CamelotGiftGeneralRow> fieldsOf() {
    using Row = CamelotGiftGeneralRow;
    return {{"player_min", &Row::player_min},
            {"player_max", &Row::player_max},
            {"total_num", &Row::total_num},
            {"type_and_num", &Row::type_and_num}};
}
template <>
Fields<CamelotPointRow> fieldsOf() {
    return {{"x", &CamelotPointRow::x}, {"y", &CamelotPointRow::y}};
}

const ConfigTable<CamelotGiftRow> camelot_gift{"camelot_gift"};
const ConfigTable<CamelotGiftGeneralRow> camelot_gift_general{"camelot_gift_general"};
const ConfigTable<CamelotPointRow> camelot_point{"camelot_point"};

// Its rows are bare numbers, so it needs no `fieldsOf`; being static, it is reached from elsewhere
// only through the function below.
static const ConfigTable<int> rules{"camelot_gift_rule"};

int kingBoxesADay() { return rules["get_num_limit"]; }
