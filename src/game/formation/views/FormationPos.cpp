/*
 * Draws one place of the grid and swaps its picture when one of its three flags really changes.
 */
#include "game/formation/views/FormationPos.h"

#include "base/Text.h"
#include "engine/nodes/Sprite.h"

#include <utility>

// `getRes` already runs in this initialiser list, so `face_` must stay declared after the members
// that it reads.
FormationPos::FormationPos(int id, FormationSide side, Size size)
    : DragBoxBase(size), id_(id), side_(side), face_(&make<Sprite>(getRes())) {
    face_->setPosition(size.at(anchor::centre));
}

void FormationPos::isCol(bool on) { set(col_, on); }
void FormationPos::isFixed(bool on) { set(fixed_, on); }
void FormationPos::isLack(bool on) { set(lack_, on); }

void FormationPos::set(bool& flag, bool on) {
    if (std::exchange(flag, on) != on) face_->setPicture(getRes());
}

std::string FormationPos::getRes() const {
    const char* face = col_ ? "col" : fixed_ ? "fixed" : lack_ ? "lack" : "nor";
    // Only the front line has a look for each side.
    const bool isFront = formation::isFrontLine(id_);
    // A back place that is only short of soldiers gives "formation_pos_1_lack_1.png", whatever its
    // side.
    return text::of("formation_pos_", isFront ? 0 : 1, '_', face, '_', isFront ? int(side_) : 1, ".png");
}
