/*
 * Stores the server's fields by mode and merges them with the player's records on demand. `find`
 * does the merging, and both `all` and updateHeroData go through it, so a change in the store
 * shows in the next reading. `fill` replaces the whole map, so it has to run before the world boss
 * and expedition handlers, whose data it would drop.
 */
#include "game/hero/HeroCopies.h"

#include "game/hero/HeroStore.h"

namespace {

constexpr int arenaSoldiers = 14;
constexpr int expeditionFormation = 14;

// Callers rely on `under` sharing its contents with their own value, although it is passed by
// value. The clones keep nested values apart from the source.
void layOver(Data under, const Data& fields) {
    fields.each([&](std::string_view name, const Data& value) { under.set(name, value.clone()); });
}

/// Arena and defence have every hero of the player; the other modes those that he had when they began.
bool hasEveryHero(HeroMode mode) { return mode != HeroMode::WorldBoss && mode != HeroMode::AncientEp; }

}  // namespace

void HeroCopies::fill(const Data& heroView) {
    fields_ = {
        {HeroMode::Own, Data::map()}, {HeroMode::Arena, Data::map()}, {HeroMode::Defence, Data::map()}};
    layOver(fields_[HeroMode::Arena], heroView["arenaHad"]);
    layOver(fields_[HeroMode::Defence], heroView["defenceHad"]);
}

void HeroCopies::handleWorldBossHeroData(const Data& list) {
    Data& all = fields_[HeroMode::WorldBoss] = Data::map();
    // Each hero gets an empty entry first, so those whom the list omits still belong to the mode.
    // Listed heroes without an entry are skipped.
    for (const auto& [id, hero] : store_.had()) all.set(id, Data::map());
    for (const Data& hero : list.values())
        if (const Data own = all[hero["hero_id"].text()]) layOver(own, hero);
}

void HeroCopies::handleAncientEpHeroData(const Data& list, const Data& formations) {
    const Data order = formations[expeditionFormation]["order"];
    Data& all = fields_[HeroMode::AncientEp] = Data::map();
    for (const auto& [id, hero] : store_.had()) {
        // These are defaults, so they go in before the server's fields, which may replace them.
        // `battle_on` is 1 for a hero in the formation's order, else 0.
        all.set(id, Data::map({{"anger", 0}, {"rate_hp", 1}, {"battle_on", int(order.has(id))}}));
        layOver(all[id], list[id]);
    }
}

HeroRecords HeroCopies::all(HeroMode mode) const {
    HeroRecords copies;
    const auto copy = [&](const std::string& id) {
        if (copies.contains(id)) return;
        if (auto hero = find(mode, id)) copies.emplace(id, std::move(*hero));
    };
    for (const auto& [id, hero] : store_.had()) copy(id);
    // Adds heroes whom only the mode's data knows; `copy` passes over ids already taken.
    if (fields_.contains(mode))
        for (const auto& [id, fields] : fields_.at(mode).entries()) copy(id);
    return copies;
}

std::optional<HeroRecord> HeroCopies::find(HeroMode mode, const std::string& id) const {
    if (!fields_.contains(mode)) return {};
    const Data fields = fields_.at(mode)[id];
    const HeroRecord* own = store_.find(id);
    // A hero who joined after a world boss or expedition began has no fields there and isn't
    // found.
    if (!fields && !(own && hasEveryHero(mode))) return {};
    HeroRecord hero = own ? *own : HeroRecord{.id = id};
    hero.take(fields);
    // Set after the fields are taken, so the fixed number wins over a sent one.
    if (mode == HeroMode::Arena) hero.soldier_num = arenaSoldiers;
    return hero;
}

HeroRecord HeroCopies::updateHeroData(HeroMode mode, const Data& answer) {
    Data fields = Data::map();
    layOver(fields, answer);
    // Lifts the nested soldier fields to the top level, where they replace fields of the same
    // name.
    layOver(fields, answer["soldier"]);
    const std::string id = answer["idu"].text(answer["id"].text());

    if (!find(mode, id)) {
        HeroRecord alone{.id = id};
        alone.take(fields);
        return alone;
    }
    if (mode == HeroMode::Own) {
        // Own heroes are changed in the store itself, so the other modes see the new values
        // wherever they have no field of their own.
        store_.change(id, [&](HeroRecord& hero) { hero.take(fields); });
    } else {
        Data& all = fields_[mode];
        // A hero known only from the store has no entry in this mode yet, and layOver needs a map
        // to write into.
        if (!all[id].isContainer()) all.set(id, Data::map());
        layOver(all[id], fields);
    }
    // Reads back through `find`, so that the result has the store's values and the arena's fixed
    // soldiers too. The check above ensures that there is one.
    return *find(mode, id);
}
