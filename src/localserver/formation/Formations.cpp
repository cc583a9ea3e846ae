/*
 * Views and saves a player's battle formations. A request names a type, which selects a Store: the
 * range of form numbers it may touch and the "heroView" section for its heroes' choices. Saving
 * runs from Formations::read, which checks the client's line-up as a whole, to Formations::keep,
 * which writes it in two parts: the places under "formations", the soldiers and rows in the
 * section. Formations::stored joins the two again. Whoever calls keep must have checked the
 * line-up before, as keep itself refuses nothing.
 */
#include "localserver/formation/Formations.h"

#include "base/Json.h"
#include "base/Text.h"
#include "localserver/campaign/Expedition.h"
#include "localserver/city/City.h"
#include "localserver/state/Goods.h"
#include "localserver/state/Records.h"

#include <algorithm>

namespace localserver {

namespace {

constexpr int presets = 5, places = 9, backRow = 2;
constexpr int lastTypeOfSoldier = 5;  ///< the higher ones are traps

/// The world boss has presets of his own, which clients number like the others.
constexpr int worldBossType = 6, worldBossForm = 600;

/// The formations of one `type`, and the section of "heroView" that has their heroes' soldiers and rows.
struct Store {
    int type, firstForm, lastForm;
    const char* section;

    bool has(std::int64_t form) const { return form >= firstForm && form <= lastForm; }
};
// The presets must come first, as isPreset looks at stores[0]. The ranges don't overlap, so a form
// belongs to one store at most.
constexpr Store stores[] = {
    {0, 1, presets, "had"},
    {1, arenaForm, arenaForm, "arenaHad"},
    {2, defenceForm, defenceForm, "defenceHad"},
    {5, expeditionForm, expeditionForm, "expeditionHad"},
    {worldBossType, worldBossForm + 1, worldBossForm + presets, "worldBossHad"},
};

const Store* storeOfType(const Data& type) {
    const Store* found = std::ranges::find(stores, type.whole(-1), &Store::type);
    return found == std::end(stores) ? nullptr : found;
}

const Store& storeOf(int form) {
    // The form must lie in one of the stores, since the search result is dereferenced as it is.
    return *std::ranges::find_if(stores, [form](const Store& store) { return store.has(form); });
}

/// Answers list the expedition's formation under the number of its type of battle.
std::string listedAs(std::int64_t form) {
    // 603 is listed as "3", 400 as "14", and 2 or 200 as they are.
    return form == expeditionForm ? "14" : text::of(form > worldBossForm ? form - worldBossForm : form);
}

/// Records with an `order`, by their numbers.
Data formationsIn(const Caller& caller, const Store& store) {
    Data found = Data::map();
    // A key that is no number counts as 0, which lies in no store. The clones keep later changes
    // to an answer out of the player's state.
    for (const auto& [form, formation] : more(caller, "formations").entries())
        if (const auto number = text::toWhole(form).value_or(0); store.has(number))
            found.set(listedAs(number), formation.clone());
    return found;
}

LineUp byPlace(LineUp lineUp) {
    std::ranges::sort(lineUp, {}, &Squad::place);
    return lineUp;
}

bool isTaken(const LineUp& lineUp, std::int64_t place) {
    return std::ranges::count(lineUp, place, &Squad::place);
}

const Action view("AttackAction.viewFormation", [](Caller& caller, const Data& fields) -> Answer {
    const Store* store = storeOfType(fields["type"]);
    if (!store) return notAllowed();
    const Data answer = Data::map({{"formation", formationsIn(caller, *store)}});
    return store->has(expeditionForm) ? withExpedition(caller, answer) : answer;
});

const Action save("AttackAction.setFormation", [](Caller& caller, const Data& fields) -> Answer {
    const Store* store = storeOfType(fields["type"]);
    if (!store) return notAllowed();
    // For the world boss, 2 becomes 602. For other types the number is taken as sent, so form 100
    // with type 0 is refused below.
    const std::int64_t number = fields["form"].whole() + (store->type == worldBossType ? worldBossForm : 0);
    if (!store->has(number)) return notAllowed();
    const int form = int(number);
    Formations formations(caller);
    const auto lineUp = formations.read(fields["form_json"].text(), form);
    if (!lineUp) return notAllowed();
    formations.keep(form, *lineUp);

    Data saved = Data::map();
    saved.set(listedAs(form), more(caller, "formations")[text::of(form)].clone());
    // "form" has the full number, such as 602, while "formation" lists it under "2". The lord's
    // power is read after keep, which may have changed it.
    return Data::map(
        {{"form", form}, {"formation", saved}, {"lord_sword", caller.account->state["lord"]["sword"]}});
});

}  // namespace

bool isPreset(std::int64_t form) { return stores[0].has(form); }

std::size_t Formations::limitOf(std::optional<int> form) const {
    if (form == defenceForm) {
        const City city(caller_);
        return city.row("B2", city.levelOf("B2"))["effect"]["def_hero"].whole();
    }
    const Data& state = caller_.account->state;
    std::int64_t limit = 0;
    // Either the lord's level or the VIP level is enough for a row. The largest size reached wins,
    // whatever the order of the rows; with none reached the limit is 0.
    for (const auto& [size, needs] : caller_.world.tables.rows("hero_fighting_num").entries())
        if (state["lord"]["lv"].whole() >= needs["lord_lv"].whole() ||
            state["user_info"]["vip_lv"].whole() >= needs["vip_lv"].whole())
            limit = std::max(limit, text::toWhole(size).value_or(0));
    return limit;
}

std::optional<LineUp> Formations::read(const std::string& form_json, std::optional<int> form) const {
    LineUp lineUp;
    for (const auto& [key, entry] : readJson(form_json).data.entries()) {
        const std::string hero = entry["heroidu"].text();
        // An entry without a soldier takes the one chosen for this formation before, or else the
        // one from the presets.
        const std::string soldier = entry["soldier_id"].text(choiceOf(hero, form, "soldier_id").text());
        const std::int64_t place = text::toWhole(key).value_or(0);
        const std::int64_t row = entry["hero_pos"] ? entry["hero_pos"].whole(-1) : 0;
        const std::int64_t type = caller_.world.tables.row("soldier", soldier + "_1")["type"].whole();
        // One bad entry refuses the whole line-up: a place outside 1 to 9 or used twice, a row
        // outside 0 to 2, a hero who is not the player's or stands there already, or a soldier of
        // an unsuitable type.
        if (place < 1 || place > places || isTaken(lineUp, place) || row < 0 || row > backRow ||
            !heroes().has(hero) || std::ranges::count(lineUp, hero, &Squad::hero) || type < 1 ||
            type > lastTypeOfSoldier)
            return {};
        lineUp.push_back({hero, soldier, int(place), int(row)});
    }
    if (lineUp.empty() || lineUp.size() > limitOf(form)) return {};
    return byPlace(std::move(lineUp));
}

LineUp Formations::stored(int form) const {
    LineUp lineUp;
    // Heroes whom the player no longer has are left out. As presets share their choices, a new
    // soldier saved with preset 2 also shows up in preset 1.
    for (const auto& [hero, place] : more(caller_, "formations")[text::of(form)]["order"].entries())
        if (heroes().has(hero))
            lineUp.push_back({hero, choiceOf(hero, form, "soldier_id").text(), int(place.whole()),
                              int(choiceOf(hero, form, "hero_pos").whole())});
    return byPlace(std::move(lineUp));
}

LineUp Formations::strongest() const {
    std::vector<Data> all = heroes().values();
    std::ranges::stable_sort(all, std::greater(), [](const Data& hero) { return hero["sword"].whole(); });
    all.resize(std::min(all.size(), limitOf({})));
    LineUp lineUp;
    for (const Data& hero : all) {
        // If the strongest suits 2 and 5 and the next 2 and 8, they get 2 and 8. A hero whose
        // places are all taken is left out, so the line-up may be shorter than the limit.
        for (const Data& place : caller_.world.tables.row("hero", hero["id"].text())["site"].values()) {
            if (isTaken(lineUp, place.whole())) continue;
            lineUp.push_back({hero["id"].text(), hero["soldier_id"].text(), int(place.whole())});
            break;
        }
    }
    return byPlace(std::move(lineUp));
}

void Formations::keep(int form, const LineUp& lineUp) {
    Data state = caller_.account->state, order = Data::map();
    Data choices = mapAt(state["heroView"], storeOf(form).section);
    // Must run before the new order is written, because stored still has to find the old one.
    // Going from 900 to 1000 adds 100 to the lord's power.
    if (form == 1)
        state["lord"].set("sword", state["lord"]["sword"].whole() + powerOf(lineUp) - powerOf(stored(form)));

    // Heroes won since the last save need an entry, both for the choices set below and for
    // "battle_on" at the end.
    for (const auto& [hero, record] : heroes().entries())
        if (!choices.has(hero)) choices.set(hero, Data::map());
    for (const Squad& squad : lineUp) {
        order.set(squad.hero, squad.place);
        choices[squad.hero].set("soldier_id", squad.soldier);
        choices[squad.hero].set("hero_pos", squad.hero_pos);
    }
    more(caller_, "formations").set(text::of(form), Data::map({{"order", order}}));
    if (form == defenceForm) state["wall_data"].set("formation", order.clone());

    // Read after the new order is in place. A hero dropped from preset 1 keeps "battle_on" at 1
    // while another preset still has him.
    const std::vector<Data> kin = formationsIn(caller_, storeOf(form)).values();
    for (auto& [hero, choice] : choices.entries()) {
        const auto hasHim = [&](const Data& formation) { return formation["order"].has(hero); };
        choice.set("battle_on", int(std::ranges::any_of(kin, hasHim)));
    }
}

// The presets' section doubles as the list of heroes the player has, for the other formations too.
Data Formations::heroes() const { return heroesIn(1); }

Data Formations::heroesIn(int form) const {
    return caller_.account->state["heroView"][storeOf(form).section];
}

/// What the player has never chosen for another formation is as in the presets.
Data Formations::choiceOf(const std::string& hero, std::optional<int> form, const char* field) const {
    const Data chosen = heroesIn(form.value_or(1))[hero][field];
    return chosen ? chosen : heroes()[hero][field];
}

std::int64_t Formations::powerOf(const LineUp& lineUp) const {
    std::int64_t power = 0;
    for (const Squad& squad : lineUp) power += heroes()[squad.hero]["sword"].whole();
    return power;
}

}  // namespace localserver
