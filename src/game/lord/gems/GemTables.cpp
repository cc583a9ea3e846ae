/*
 * Answers from the tables what a gem gives and which sockets of a piece are open. `isSocketOpen`
 * holds the rule for sockets, and `getCanSetGemNum` counts by it.
 */
#include "game/lord/gems/GemTables.h"

#include "base/Text.h"
#include "core/language/LangManager.h"
#include "core/tables/BuffTypeTable.h"

std::string gem::idOf(int kind, int level) { return text::of("GEM", kind, "_", level); }

GearEffectText getGemBonus(std::string_view gem) {
    const GearEffect& row = gems[gem];
    for (const auto& [name, value] : row.effect.entries()) {
        if (value.number() <= 0) continue;
        // The buff's key is the row's target and the effect's name, joined by an underscore.
        const std::string buff = text::of(row.target_f, "_", name);
        return {buffTypes[buff].name_key, buff, value.number()};
    }
    return {};
}

template <>
Fields<GemSlotRow> fieldsOf() {
    return {{"unlock_lv", &GemSlotRow::unlock_lv, required}};
}
const ConfigTable<GemSlotRow> gemSlots{"gem_unlock"};

bool isSocketOpen(std::string_view equip, int socket) {
    // A socket number without a row counts as closed.
    const GemSlotRow* row = gemSlots.find(text::of(socket));
    return row && !isSpecialEquip(equip) && row->unlock_lv <= getEquipQuailtyLv(equip);
}

int getCanSetGemNum(std::string_view equip) {
    int open = 0;
    // Each open socket adds 1, a closed one 0.
    for (int socket = 1; socket <= gem::sockets; ++socket) open += isSocketOpen(equip, socket);
    return open;
}

Finished describeClosedSocket(int socket) { return _T("prisseven_task_3", gemSlots[socket].unlock_lv); }
