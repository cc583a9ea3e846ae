#pragma once

#include "ui/dialogs/QVPanelBase.h"

#include <functional>
#include <utility>

// All boxes that ask the player something end by these rules, so that no button is dead and no price is
// yesterday's. An end of this kind is no answer.

/// The view goes when `opener` has gone. Null is a view that didn't open.
void endWith(const Scope& opener, Node* view);
/// It goes with the server's day: for a view that names a price or attempts of that day.
void endWithDay(Node& view);

/// Shows a box whose answer `asker` wants to hear. It ends with him, since nobody else would hear it.
template <class Box, class Answer>
Box& showQuestion(const Scope& asker, std::unique_ptr<Box> question, std::function<void(Answer)> answered,
                  Node* parent = nullptr, std::optional<int> order = {}) {
    Box& box = showDialog(std::move(question), parent, order);
    box.answered.connect(asker, std::move(answered));
    endWith(asker, &box);
    return box;
}
