/*
 * Measures and presses the controls that are registered in gControls. Each call looks its id up
 * anew, and an unknown id yields nothing, false or no click. A click without a function of its own
 * falls back on a tap at the middle of controlRect.
 */
#include "game/guide/LedControls.h"

#include "engine/Engine.h"
#include "engine/nodes/Touches.h"
#include "ui/screens/Controls.h"
#include "ui/screens/HasCenterRect.h"
#include "ui/screens/ViewNode.h"
#include "ui/widgets/QVButton.h"

namespace {

// A centre of (100, 50) and a size of 40 by 20 give a corner at (80, 40).
Rect around(Vec2 centre, Size size) {
    return {centre.x - size.width / 2, centre.y - size.height / 2, size.width, size.height};
}

// A rectangle that the node reports itself goes before any measuring. Without a parent there is no
// space to convert from, so the box is returned as it is.
Rect rectOf(const Node& node) {
    if (const auto* own = dynamic_cast<const HasCenterRect*>(&node)) return own->getCenterRect();
    if (const auto* button = dynamic_cast<const QVButton*>(&node)) return button->getCenterRect();
    if (!node.parent()) return node.boxWithChildren();
    const Rect whole = node.parent()->toScreen().box(node.boxWithChildren());
    // Children that stick out on one side enlarge the rectangle but don't shift its centre. A node
    // with an empty box has only its children's extent to go by.
    return node.box().isEmpty() ? whole : around(node.toScreen(node.size().at(anchor::centre)), whole.size());
}

}  // namespace

std::optional<Rect> controlRect(std::string_view id) {
    const Controls::Control* control = gControls->getControlById(id);
    if (!control) return std::nullopt;
    const Rect own = rectOf(*control->ctrl.get());
    // The registered position is a centre. It and the size replace the measured values
    // independently of each other.
    return around(control->pos.value_or(own.centre()), control->size.value_or(own.size()));
}

bool isControlOpening(std::string_view id) {
    const Controls::Control* control = gControls->getControlById(id);
    // The opening view may be any ancestor, so the walk goes up to the root.
    for (const Node* node = control ? control->ctrl.get() : nullptr; node; node = node->parent())
        if (const auto* view = dynamic_cast<const ViewNode*>(node); view && view->getBolOnScaleShow())
            return true;
    return false;
}

void clickControl(std::string_view id) {
    const Controls::Control* control = gControls->getControlById(id);
    if (!control) return;
    // A copy, since the click may register the id anew.
    if (const auto click = control->onClickFunc) return click();
    // The rectangle is there, because the control was found above.
    simulateClick(controlRect(id)->centre());
}

void simulateClick(Vec2 point) {
    if (Node* scene = engine().scene()) engine().touches().tapAtOnce(*scene, point);
}
