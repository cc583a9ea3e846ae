/*
 * Removes views without an answer, either when a repeated check finds the opener gone or when
 * `NewDay` arrives.
 */
#include "ui/dialogs/ShowQuestion.h"

#include "core/messages/GlobalEvent.h"
#include "core/player/NewDay.h"

void endWith(const Scope& opener, Node* view) {
    if (!view) return;
    view->every(1, [view, opener = opener.watch()] {
        if (!opener) view->remove();
    });
}

void endWithDay(Node& view) {
    gEvent->addTaskListener<NewDay>(view.scope(), [&view](const auto&) { view.remove(); });
}
