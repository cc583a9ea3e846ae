#pragma once

#include "base/Signal.h"
#include "game/formation/FormationMessages.h"
#include "game/formation/SoldierAssignment.h"

#include <set>

/// How many heroes a formation takes.
struct FormationLimit {
    int maxFmtCount = 0;  ///< what the rule line shows, and what makes a formation full
    int allowed = 0;      ///< a drop that would place more is refused …
    std::string refusal;  ///< … with this text key
};

/// Where a dragged hero is let go.
struct DropTarget {
    enum Group { Head, Place, Recycle } group = Place;
    int place = 0;
};

/// A formation while it is being edited, with the working copy of the heroes. The editor owns it and lends it
/// to the compare screen and the assignment dialog; all of them redraw on `changed`.
///
///     draft.load(1, store.orderOf(1), heroes, supply);
///     draft.drop("H3", {.place = 5});
///     if (draft.isChanged()) gFormationMgr->requestSetFormation(draft.kind(), draft.lineUp());
class FormationDraft {
public:
    FormationDraft(FormationKind kind, FormationLimit limit);

    Signal<> changed;

    /// Starts anew from a stored formation, and drops every change. Unknown heroes are left out.
    void load(int form, const FormationOrder& stored, HeroRecords heroes, SoldierSupply supply);
    /// Fills the squads anew from another stock.
    void setSupply(SoldierSupply supply);

    // --- What stands
    const FormationKind& kind() const { return kind_; }
    const FormationLimit& limit() const { return limit_; }
    const SoldierSupply& supply() const { return supply_; }
    int form() const { return form_; }
    /// The value of the request field `form`.
    int sentForm() const { return kind_.sentForm.value_or(form_); }
    const HeroRecords& heroes() const { return heroes_; }  ///< placed or not
    const FormationOrder& order() const { return order_; }
    int count() const { return int(order_.size()); }
    const HeroRecord* find(const std::string& hero) const;
    const HeroRecord* heroAt(int place) const;
    std::optional<int> placeOf(const std::string& hero) const;
    /// Whether the squad on this place is short of soldiers; an empty place is not.
    bool isLack(int place) const;
    /// No further hero can be placed: the limit is reached, or the list is used up.
    bool isFmtMaxMatch() const;
    LineUp lineUp() const;

    // --- Moving heroes
    enum class Drop { Refused, OverLimit, Done };
    bool mayPickUp(const std::string& hero) const;
    /// By the groups of origin and target, and by the guide. The limit is `drop`'s to check.
    bool mayDrop(const std::string& hero, DropTarget target) const;
    /// A hero who stands on the target changes places with the dropped one, or goes back to the list.
    Drop drop(const std::string& hero, DropTarget target);
    /// Sends a placed hero back to the list, unless a guide runs.
    void takeOff(const std::string& hero);

    /// While `bGuide` is set, only the move that it names is allowed.
    void setGuide(doGuide guide);
    const doGuide& guide() const { return guide_; }
    Signal<> guideChanged;

    // --- Soldiers and rows
    /// What is left out stays as it is. Counts as a change even when nothing differs.
    void choose(const std::string& hero, std::optional<std::string> soldier, std::optional<int> row);

    // --- Against the stored formation
    bool isCurFormationChange() const { return order_ != stored_; }
    /// Places, soldiers or rows.
    bool isChanged() const { return isCurFormationChange() || !chosen_.empty(); }
    /// The server has this line-up now, of this form or another. What was edited since stays a change.
    void takeSaved(const LineUp& saved);

private:
    void settle();

    FormationKind kind_;
    FormationLimit limit_;
    int form_;
    HeroRecords heroes_;
    SoldierSupply supply_;
    FormationOrder order_, stored_;
    std::set<std::string> chosen_;  ///< the heroes with an unsaved choice of soldiers or row
    doGuide guide_;
};
