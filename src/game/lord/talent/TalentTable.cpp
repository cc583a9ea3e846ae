/*
 * Reads the talent tree and the points per lord level from configuration, and answers lookups on
 * them. The tree's file is joined from three sections by talent id, each talent is checked, and
 * those that are rejected or depend on an unknown talent are left out. What remains is closed in
 * itself: every need_tech id has an entry of its own. Lookups with an unknown id or level give a
 * null pointer, an empty row or 0 rather than failing.
 */
#include "game/lord/talent/TalentTable.h"

#include "base/Log.h"
#include "core/tables/ConfigTable.h"

template <>
Fields<TalentRow> fieldsOf() {
    return {
        {"name_key", &TalentRow::name_key, required}, {"describe_key", &TalentRow::describe_key, required},
        {"pic_key", &TalentRow::pic_key, required},   {"need_tech", &TalentRow::need_tech},
        {"buff_effect", &TalentRow::buff_effect},     {"consume", &TalentRow::consume},
    };
}

// Only the first entry counts, and a level without a buff gives 0.
double TalentRow::effect() const { return buff_effect.size() ? buff_effect.values().front().number() : 0; }

namespace {

/// Lords of these levels, both included, gain so many points.
struct PointBand {
    int lv_low = 0, lv_up = 0;
    int genius = 0;
};

}  // namespace

template <>
Fields<PointBand> fieldsOf() {
    return {{"lv_low", &PointBand::lv_low, required},
            {"lv_up", &PointBand::lv_up, required},
            {"genius", &PointBand::genius, required}};
}

namespace {

const ConfigTable<PointBand> pointBands{"brannock_genius_point"};

/// Notes what has no place in the tree, or nothing to show there.
void check(const Talent& talent, Reading& reading) {
    // The step adds the field to the reading's path, so it has to exist while the problem is
    // noted.
    const auto note = [&reading](const char* field, const char* problem) {
        const Reading::Step step(reading, field);
        reading.problem(problem);
    };
    if (talent.x < 1 || talent.x > talents::columns) note("x", "outside the tree");
    if (talent.y < 1 || talent.y > talents::mostRows) note("y", "outside the tree");
    // Level 0 is what an unlearned talent is looked up with, so its name, icon and requirements
    // come from this row.
    if (!talent.levels.contains(0)) note("0", "no row for a talent that isn't learned");
}

/// Its file has a section for the places in the tree, one for the levels and one for their range.
class TalentTable final : public NamedTable {
public:
    using NamedTable::NamedTable;
    // The cast holds because read() below makes a Talents and hands it over as void; the two types
    // must change together.
    const Talents& operator*() const { return *static_cast<const Talents*>(content()); }

private:
    std::shared_ptr<void> read(const Data& file) const override {
        const auto whole = [](const Data& value) { return static_cast<int>(value.whole()); };
        auto talents = std::make_shared<Talents>();
        RowReport report;
        file["sourceData"].each([&](std::string_view id, const Data& levels) {
            const Data place = file["geniusPos"][id], range = file["geniusLv"][id];
            // Position, type and range come from the other two sections under the same id; the
            // levels start empty and are filled by readValue() below.
            Talent talent{whole(place["x"]),     whole(place["y"]),     whole(place["type"]),
                          whole(range["minLv"]), whole(range["maxLv"]), {}};
            Reading reading(text::of(name(), ", row ", id));
            readValue(talent.levels, levels, reading);
            // Has to follow readValue(), since it looks for level 0 among the levels read.
            check(talent, reading);
            if (report.accepts(reading)) talents->emplace(id, std::move(talent));
        });
        // Leaving one out can leave another without what it needs.
        while (std::erase_if(*talents, [&](const auto& talent) { return needsUnknown(talent, *talents); }) >
               0) {
        }
        return talents;
    }

    // Logs the first unknown requirement and stops there. The caller repeats its pass until
    // nothing is removed: if "a" needs "b" and "b" needs an unknown "c", the first pass keeps "a"
    // and drops "b", the second drops "a", and the third finds nothing more.
    bool needsUnknown(const Talents::value_type& talent, const Talents& all) const {
        for (const auto& [lv, row] : talent.second.levels)
            for (const auto& [needed, level] : row.need_tech)
                if (!all.contains(needed)) {
                    log::error(name(), ", row ", talent.first, ", ", lv, ", need_tech: unknown talent ",
                               needed);
                    return true;
                }
        return false;
    }
};

const TalentTable table{"brannock_genius"};

}  // namespace

const Talents& talents::getAllConfigs() { return *table; }

const Talent* talents::getConfigById(std::string_view id) {
    const auto found = (*table).find(id);
    return found == (*table).end() ? nullptr : &found->second;
}

int talents::getGeniusType(std::string_view id) {
    const Talent* talent = getConfigById(id);
    return talent ? talent->type : 0;
}

const TalentRow& talents::getConfigByIdLv(std::string_view id, int lv) {
    // Static, so that the reference handed out stays valid. It has no requirements and an effect
    // of 0, which makes an unknown level look open to code that tests need_tech.
    static const TalentRow none;
    const Talent* talent = getConfigById(id);
    return talent && talent->levels.contains(lv) ? talent->levels.at(lv) : none;
}

double talents::getTotalEffectByIdLv(std::string_view id, int lv) {
    double total = 0;
    // With effects of 0, 0.01 and 0.02 on levels 0 to 2, level 2 gives 0.03. A level beyond the
    // last one gives the sum of them all.
    if (const Talent* talent = getConfigById(id))
        for (const auto& [level, row] : talent->levels)
            if (level >= 0 && level <= lv) total += row.effect();
    return total;
}

int talents::getLordLvUpPoint(int lordLv) {
    // Both ends belong to the band: one from 5 to 9 covers 5 and 9. Should bands overlap, the
    // first in the table's order wins; a level in none gives 0.
    for (const auto& [key, band] : pointBands)
        if (band.lv_low <= lordLv && lordLv <= band.lv_up) return band.genius;
    return 0;
}
