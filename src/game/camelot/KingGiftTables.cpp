#include "game/camelot/KingGiftTables.h"

template <>
Fields<CamelotGiftRow> fieldsOf() {
    return {{"limit", &CamelotGiftRow::limit},
            {"open_time", &CamelotGiftRow::open_time},
            {"reward", &CamelotGiftRow::reward}};
}

const ConfigTable<CamelotGiftRow> camelot_gift{"camelot_gift"};

static const ConfigTable<int> rules{"camelot_gift_rule"};

int kingBoxesADay() { return rules["get_num_limit"]; }
