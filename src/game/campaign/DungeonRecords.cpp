/*
 * Turns the server's view of the campaign into one flat `DungeonRecord`. The server files stages
 * and chapters under a prefix for each difficulty; `read` walks the three prefixes and merges the
 * sections into containers keyed by id alone. An id is kept only if the tables hold it under that
 * same difficulty.
 */
#include "game/campaign/DungeonRecords.h"

#include "game/campaign/DungeonProgress.h"

#include <algorithm>

namespace {

// Clamps before the cast, since a double that does not fit an int has no defined result. So -3
// gives 0 and 5e9 gives 1000000.
int countOf(const Data& value) { return static_cast<int>(std::clamp(value.number(), 0.0, 1e6)); }

}  // namespace

std::string_view getCashDataKeyByType(DUNGEON_TYPE type) {
    switch (type) {
        case DUNGEON_TYPE::NOR:
            return "no_";
        case DUNGEON_TYPE::ELITE:
            return "el_";
        case DUNGEON_TYPE::HERO:
            return "he_";
    }
    return {};
}

DungeonRecord DungeonRecord::read(const Data& view) {
    DungeonRecord record;
    for (const DUNGEON_TYPE type : {DUNGEON_TYPE::NOR, DUNGEON_TYPE::ELITE, DUNGEON_TYPE::HERO}) {
        const std::string_view key = getCashDataKeyByType(type);
        // An unknown id yields an empty row whose type is `NOR`. The type alone would thus let it
        // pass under "no_", so the id is checked too.
        const auto isKnown = [type](const auto& row) { return !row.id.empty() && row.type == type; };
        view["dungeon"][key].each([&](std::string_view stage, const Data& stars) {
            if (isKnown(barrier::getConfigById(stage))) record.dungeon.emplace(stage, countOf(stars));
        });
        view["dayoff"][key].each([&](std::string_view stage, const Data& day) {
            if (isKnown(barrier::getConfigById(stage)))
                record.dayoff.emplace(stage, Day{countOf(day["num"]), countOf(day["reset"])});
        });
        view["box"][key].each([&](std::string_view chapter, const Data& marks) {
            if (!isKnown(barrier_chapter::getConfigById(chapter))) return;
            marks.each([&](std::string_view stars, const Data& mark) {
                if (STAR_RWD_STATE(countOf(mark)) == STAR_RWD_STATE::GOT)
                    record.box[std::string(chapter)].insert(countOf(stars));
            });
        });
    }
    // These are not split by difficulty, so it is enough that some table knows the stage.
    view["boss_reward"].each([&](std::string_view stage, const Data& state) {
        if (BOSS_RWD_STATE(countOf(state)) == BOSS_RWD_STATE::GOT && barrier::getDTypeAndCIdBySId(stage))
            record.boss_reward.emplace(stage);
    });
    return record;
}
