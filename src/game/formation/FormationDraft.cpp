/*
 * Holds a line-up while the player edits it: who stands where, and which soldiers and row each
 * hero has. `load` must fill it first; afterwards drops, choices and new supplies change the draft
 * and end in `settle`, which assigns the soldiers anew and reports the change. A guide can narrow
 * what may be moved. `takeSaved` merges a saved line-up back in without losing choices made since,
 * for which `chosen_` remembers the heroes.
 */
#include "game/formation/FormationDraft.h"

#include <algorithm>

namespace {

FormationOrder withoutUnknown(FormationOrder order, const HeroRecords& heroes) {
    // An order may name heroes without a record; dropping them keeps the lookup in `lineUp` from
    // throwing.
    std::erase_if(order, [&](const auto& entry) { return !heroes.contains(entry.second); });
    return order;
}

/// What a guide leaves open matches everything.
template <class Wanted, class Value>
bool matches(const std::optional<Wanted>& wanted, const Value& value) {
    return !wanted || wanted == value;
}

}  // namespace

FormationDraft::FormationDraft(FormationKind kind, FormationLimit limit)
    : kind_(std::move(kind)), limit_(std::move(limit)), form_(kind_.form) {}

void FormationDraft::load(int form, const FormationOrder& stored, HeroRecords heroes, SoldierSupply supply) {
    form_ = form;
    heroes_ = std::move(heroes);
    // The new heroes must be in place by now, as the order is filtered against them.
    order_ = stored_ = withoutUnknown(stored, heroes_);
    chosen_.clear();
    setSupply(std::move(supply));
}

void FormationDraft::setSupply(SoldierSupply supply) {
    supply_ = std::move(supply);
    // Defaults are given before `settle`, whose assignment works on these records.
    formation::giveDefaultSoldiers(heroes_, supply_);
    settle();
}

void FormationDraft::settle() {
    formation::assignSoldiers(heroes_, order_, supply_, kind_);
    changed();
}

// --- What stands

const HeroRecord* FormationDraft::find(const std::string& hero) const {
    const auto found = heroes_.find(hero);
    return found != heroes_.end() ? &found->second : nullptr;
}

const HeroRecord* FormationDraft::heroAt(int place) const {
    const auto found = order_.find(place);
    return found != order_.end() ? find(found->second) : nullptr;
}

std::optional<int> FormationDraft::placeOf(const std::string& hero) const {
    // The order is keyed by place, so finding a hero means a search; nothing means that it isn't
    // placed.
    for (const auto& [place, id] : order_)
        if (id == hero) return place;
    return {};
}

bool FormationDraft::isLack(int place) const {
    const HeroRecord* hero = heroAt(place);
    // An empty place lacks nothing.
    return hero && hero->soldier_num < formation::SOLDIER_MAX_NUM;
}

bool FormationDraft::isFmtMaxMatch() const {
    // With a limit of 5 and only 3 heroes, 3 placed ones count as full.
    return count() >= std::min(limit_.maxFmtCount, int(heroes_.size()));
}

LineUp FormationDraft::lineUp() const {
    LineUp lineUp{.type = kind_.proxy, .form = form_, .order = order_};
    for (const auto& [place, id] : order_) lineUp.heroes.emplace(id, heroes_.at(id));
    return lineUp;
}

// --- Moving heroes

bool FormationDraft::mayPickUp(const std::string& hero) const {
    if (!find(hero)) return false;
    // A guide that names an origin also refuses heroes that aren't placed, since they have no
    // place to match.
    return !guide_.bGuide || (matches(guide_.org_pos, placeOf(hero)) && matches(guide_.org_hero_id, hero));
}

bool FormationDraft::mayDrop(const std::string& hero, DropTarget target) const {
    if (!mayPickUp(hero) || target.group == DropTarget::Head) return false;
    const bool isPlaced = placeOf(hero).has_value();
    // Only a placed hero can be taken off, and never under a guide.
    if (target.group == DropTarget::Recycle) return isPlaced && !guide_.bGuide;
    if (!formation::isPlace(target.place)) return false;
    if (!guide_.bGuide) return true;
    // In the step from list to place, a hero who already stands somewhere can't be moved.
    return matches(guide_.tag_pos, target.place) && !(isPlaced && guide_.guide_step == doGuide::ListToPlace);
}

FormationDraft::Drop FormationDraft::drop(const std::string& hero, DropTarget target) {
    if (!mayDrop(hero, target)) return Drop::Refused;
    if (target.group == DropTarget::Recycle) {
        takeOff(hero);
        return Drop::Done;
    }
    const auto origin = placeOf(hero);
    const HeroRecord* other = heroAt(target.place);
    // The limit matters only when a hero from the list goes to an empty place; swaps, moves and
    // replacements don't raise the count.
    if (!origin && !other && count() >= limit_.allowed) return Drop::OverLimit;

    const std::string moved = hero;  // `hero` may be an entry of the order
    // A swap: with A at 1 dropped on B at 4, B goes to 1 and A to 4. A hero from the list simply
    // replaces the one standing there.
    if (origin && other)
        order_[*origin] = other->id;
    else if (origin)
        order_.erase(*origin);
    order_[target.place] = moved;
    settle();
    return Drop::Done;
}

void FormationDraft::takeOff(const std::string& hero) {
    const auto place = placeOf(hero);
    if (!place || guide_.bGuide) return;
    order_.erase(*place);
    settle();
}

void FormationDraft::setGuide(doGuide guide) {
    guide_ = std::move(guide);
    guideChanged();
}

// --- Soldiers and rows

void FormationDraft::choose(const std::string& id, std::optional<std::string> soldier,
                            std::optional<int> row) {
    const auto found = heroes_.find(id);
    if (found == heroes_.end()) return;
    HeroRecord& hero = found->second;
    if (soldier) hero.soldier_id = std::move(soldier);
    // An invalid row is ignored, while the soldier is still taken and the hero still marked as
    // chosen.
    if (row && formation::isRow(*row)) hero.hero_pos = *row;
    chosen_.insert(id);
    settle();
}

void FormationDraft::takeSaved(const LineUp& saved) {
    if (saved.type != kind_.proxy) return;
    // Soldiers and rows belong to the heroes, so they also hold for a form that was loaded in the meantime.
    for (const auto& [id, sent] : saved.heroes) {
        const auto found = heroes_.find(id);
        if (found == heroes_.end()) continue;
        HeroRecord& hero = found->second;
        // A marked hero keeps the local choice until a save agrees with it. If the player picked
        // s2 and a save with s1 arrives, s2 stays; the save with s2 and the same row removes the
        // mark.
        if (!chosen_.contains(id)) {
            hero.soldier_id = sent.soldier_id;
            hero.hero_pos = sent.hero_pos;
        } else if (hero.soldier_id == sent.soldier_id && hero.hero_pos == sent.hero_pos) {
            chosen_.erase(id);
        }
    }
    if (saved.form == form_) {
        // Only the stored order follows the save; the order being edited stays as it is.
        stored_ = withoutUnknown(saved.order, heroes_);
        // `lineUp` carries placed heroes only, so a mark on any other would find no save to
        // confirm it.
        std::erase_if(chosen_, [&](const std::string& id) { return !placeOf(id); });
    }
    settle();
}
