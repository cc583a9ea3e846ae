/*
 * Turns the server's formation data into maps by place, and a line-up back into request text.
 * Reading is lenient and skips entries it cannot use, whereas writing relies on a complete
 * line-up.
 */
#include "game/formation/FormationRecords.h"

#include "base/Json.h"
#include "base/Text.h"

namespace {

/// From a number, a text or a record with `team_pos`.
std::optional<int> readPlace(const Data& value) {
    // The range is checked on the wide number, before it is narrowed to `int`. Places 0 and 10
    // both give nothing.
    const auto place = (value.isContainer() ? value["team_pos"] : value).asWhole();
    return place && formation::isPlace(*place) ? std::optional(int(*place)) : std::nullopt;
}

HeroRecord readEnemyHero(const Data& fields) {
    HeroRecord hero{.id = fields["id"].text(), .soldier_id = std::nullopt};
    hero.take(fields);
    hero.take(fields["soldier"]);
    return hero;
}

}  // namespace

Formations readFormations(const Data& formation) {
    Formations formations;
    for (const auto& [number, record] : formation.entries()) {
        const auto form = Data(number).asWhole();
        if (!form) continue;
        // Creates the form even when no hero follows, so an empty formation is still found under
        // its number.
        FormationOrder& order = formations[int(*form)];
        for (const auto& [hero, value] : record["order"].entries())
            if (const auto place = readPlace(value)) order.emplace(*place, hero);
    }
    return formations;
}

FormationOrder FormationStore::orderOf(int form) const {
    const auto found = formation.find(form);
    return found != formation.end() ? found->second : FormationOrder{};
}

std::int64_t LineUp::sword() const {
    std::int64_t sum = 0;
    // `fsword` replaces `sword` where it is present; the two are not added.
    for (const auto& [id, hero] : heroes) sum += hero.fsword.value_or(hero.sword);
    return sum;
}

std::string LineUp::formJson() const {
    Data places = Data::map();
    for (const auto& [place, id] : order) {
        // Throws if a placed hero has no record, so `order` and `heroes` must be kept in step.
        const HeroRecord& hero = heroes.at(id);
        Data squad = Data::map({{"heroidu", id}, {"hero_pos", hero.hero_pos}});
        if (hero.soldier_id) squad.set("soldier_id", *hero.soldier_id);
        places.set(text::of(place), squad);
    }
    return writeJson(places);
}

EnemyFormation readEnemyFormation(const Data& info) {
    EnemyFormation enemy{.hsword = info["hsword"].text("0")};
    for (const Data& entry : info["hformation"]["order"].values()) {
        const auto place = readPlace(entry["team_pos"]);
        if (!place || !entry["hero"].isContainer()) continue;
        HeroRecord hero = readEnemyHero(entry["hero"]);
        // Drops an entry with neither hero nor soldiers. This works because `readEnemyHero` starts
        // with no soldier type set.
        if (!hero.id.empty() || hero.soldier_id) enemy.order.emplace(*place, std::move(hero));
    }
    return enemy;
}
