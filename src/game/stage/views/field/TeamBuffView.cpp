/*
 * Shows a team's buffs as sprites in its layers and as effects on its figures. `addBuff` goes
 * through the looks of a buff and sends each to the whole team or to the targets, and `removeBuff`
 * undoes them look by look. `signs_` lists the sprites on show, while `addedBuff_` and `filter_`
 * remember which buff put them there. A buff is recognised by its address, so adding and removing
 * must pass the same `BuffInfo` object, which must live on in between.
 */
#include "game/stage/views/field/TeamBuffView.h"

#include "game/stage/views/field/BattleHumanView.h"
#include "game/stage/views/field/BuffSprites.h"

using battle::BuffLook;

namespace {

constexpr int bobbing = 2, carried = 2;  // tags, of the figure layer and of a sign

// Floating does nothing here because it moves the whole figure layer; `addTeamBuff` starts it.
void apply(BuffLook::Func func, BattleHumanView& figure) {
    switch (func) {
        case BuffLook::Func::Gold:
            return figure.gold();
        case BuffLook::Func::Petrifaction:
            return figure.petrifaction();
        case BuffLook::Func::Ice:
            return figure.ice();
        case BuffLook::Func::SlowDown:
            return figure.setActionRate(0.5f);
        case BuffLook::Func::Floating:
        case BuffLook::Func::None:
            return;
    }
}

}  // namespace

// Sprite and entry go together, since the entry holds a plain pointer that must not outlast its
// node.
template <class Which>
void TeamBuffView::removeSigns(Which which) {
    std::erase_if(signs_, [&](const Sign& sign) {
        if (!which(sign)) return false;
        sign.sprite->remove();
        return true;
    });
}

void TeamBuffView::addBuff(const battle::BuffInfo& buff, Targets targets) {
    for (const BuffLook& look : buff.looks) {
        if (look.pos != Pos::None) addedBuff_[int(look.pos)] = &buff;
        if (look.filter) filter_ = &buff;
        if (look.pos == Pos::TeamUp || look.pos == Pos::TeamUnder)
            addTeamBuff(look);
        else
            addBuffForPeople(look, targets);
    }
}

void TeamBuffView::addTeamBuff(const BuffLook& look) {
    if (look.animationId.empty()) return;
    if (look.func == BuffLook::Func::Floating) floating();
    removeBuffAnimationByPos(look.pos);
    addSign(look, nullptr, {});
}

// Replaces only this figure's own sign at the position, so those of his comrades stay. The effect
// applies even if the look has no animation. A head sign stands half the figure's height above his
// destination: 60 for a height of 120.
void TeamBuffView::addBuffForPeople(const BuffLook& look, Targets targets) {
    for (BattleHumanView* figure : targets) {
        removeSigns([&](const Sign& sign) { return sign.pos == look.pos && sign.figure == figure; });
        apply(look.func, *figure);
        if (look.animationId.empty()) continue;
        const float height = look.pos == Pos::Head ? figure->getHumanHeight() / 2 : 0;
        addSign(look, figure, figure->destination() + Vec2{0, height});
    }
}

void TeamBuffView::addSign(const BuffLook& look, const BattleHumanView* figure, Vec2 place) {
    Node& sprite = (liesOverFigures(look) ? layers_.over : layers_.under).add(makeBuffSprite(look));
    sprite.setName(look.animationId);
    sprite.setPosition(place + Vec2{float(look.deltax), float(look.deltay)});
    signs_.push_back({look.pos, figure, &sprite});
}

void TeamBuffView::removeBuff(const battle::BuffInfo& buff, Targets targets, const BattleHumanView* only) {
    for (const BuffLook& look : buff.looks) {
        // Only the latest buff at a position may take its signs away. If A and then B came at one
        // position, ending A leaves B's sign alone.
        if (auto& shown = addedBuff_[int(look.pos)]; shown == &buff) {
            shown = nullptr;
            removeSigns([&](const Sign& sign) {
                // The sign of the whole team has no figure, so it goes even when `only` names
                // somebody.
                return sign.pos == look.pos && (!only || !sign.figure || sign.figure == only);
            });
        }
        if (look.removefunc == BuffLook::RemoveFunc::SpdRecover)
            for (BattleHumanView* figure : targets) figure->setActionRate(1);
        // A filter set by a later buff survives the end of an earlier one.
        if (look.filter && filter_ == &buff) {
            filter_ = nullptr;
            for (BattleHumanView* figure : targets) figure->clearFilter();
        }
        if (look.func == BuffLook::Func::Floating) removeFloating();
    }
}

void TeamBuffView::carry(const BattleHumanView& figure, Vec2 way, float seconds) {
    for (const Sign& sign : signs_)
        if (sign.figure == &figure) sign.sprite->run(act::moveBy(seconds, way), carried);
}

// Signs know their figure by address alone, so they have to go when he does.
void TeamBuffView::forget(const BattleHumanView& figure) {
    removeSigns([&](const Sign& sign) { return sign.figure == &figure; });
}

void TeamBuffView::removeBuffAnimationByPos(Pos pos) {
    removeSigns([pos](const Sign& sign) { return sign.pos == pos; });
}

// --- Floating

void TeamBuffView::floating() {
    // The bobbing is made of relative moves, so it must start from the layer's resting place or
    // the team would drift.
    removeFloating();
    layers_.figures.run(
        act::forever(act::sequence({act::moveBy(0.5f, {0, 80}), act::moveBy(0.5f, {0, -80})})), bobbing);
    setFloating(true);
}

void TeamBuffView::removeFloating() {
    layers_.figures.stop(bobbing);
    // The stop may come anywhere in the 80 points of the climb, hence the reset.
    layers_.figures.setPosition({});
    setFloating(false);
}

// Signs over the figures are hidden while the team floats. The last wish for the bars is applied
// again, so they return afterwards only if they were wanted.
void TeamBuffView::setFloating(bool isFloating) {
    isFloating_ = isFloating;
    layers_.over.setVisible(!isFloating);
    showBars(showsBars_);
}

void TeamBuffView::showBars(bool show) {
    showsBars_ = show;
    layers_.bars.setVisible(show && !isFloating_);
}
