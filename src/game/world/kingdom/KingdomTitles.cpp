/*
 * Loads the tables of title effects and of lairs, and offers the effects in two forms: as one line
 * of text, or as raw shares by target. Titles and wonders share one table and differ only in the
 * key that is asked for.
 */
#include "game/world/kingdom/KingdomTitles.h"

#include "core/language/LangManager.h"

template <>
Fields<TitleBuff> fieldsOf() {
    return {
        {"target_f", &TitleBuff::target_f, required},
        {"judge", &TitleBuff::judge},
        {"effect_show", &TitleBuff::effect_show, required},
    };
}
const ConfigTable<std::vector<TitleBuff>> kingdomTitles{"brannock_kingdom_title"};

std::string describeEffects(const std::string& title, const std::string& between) {
    constexpr int takesAway = 2;
    std::string lines;
    // A share is a fraction: 0.25 is shown as "+25%", or as "-25%" when `judge` is 2. Shares of 0
    // or less are left out.
    for (const TitleBuff& buff : kingdomTitles[title])
        for (const auto& [effect, share] : buff.effect_show.entries())
            if (share.number() > 0)
                lines += text::of(lines.empty() ? "" : between,
                                  _T(text::of("buff_name_", buff.target_f, "_", effect)), " ",
                                  buff.judge == takesAway ? "-" : "+", share.number() * 100, "%");
    return lines;
}

std::map<std::string, Data> getWonderBuff(const std::string& wonder) {
    std::map<std::string, Data> buffs;
    // If two rows name the same target, the later one replaces the earlier.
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
