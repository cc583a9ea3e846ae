#include "game/world/kingdom/KingdomTitles.h"

template <>
Fields<TitleBuff> fieldsOf() {
    return {
        {"target_f", &TitleBuff::target_f, required},
        {"judge", &TitleBuff::judge},
        {"effect_show", &TitleBuff::effect_show, required},
    };
}
const ConfigTable<std::vector<TitleBuff>> kingdomTitles{"brannock_kingdom_title"};

std::map<std::string, Data> getWonderBuff(const std::string& wonder) {
    std::map<std::string, Data> buffs;
    for (const TitleBuff& buff : kingdomTitles[wonder]) buffs[buff.target_f] = buff.effect_show;
    return buffs;
}

template <>
Fields<LairRow> fieldsOf() {
    return {
        {"hero_head", &LairRow::hero_head},
        {"change_time", &LairRow::change_time},
        {"de_id", &LairRow::de_id},
    };
}
const ConfigTable<LairRow> lairs{"brannock_lair"};
