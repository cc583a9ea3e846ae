/*
 * Keeps controls by id with weak references to their nodes, so a destroyed node counts as not
 * registered.
 */
#include "ui/screens/Controls.h"

#include "core/messages/GlobalEvent.h"
#include "core/messages/PlotEvents.h"

#include <utility>

void Controls::registerControlID(const std::string& id, Control control) {
    // Each registration sweeps out the entries whose nodes are gone.
    std::erase_if(controls_, [](const auto& entry) { return !entry.second.ctrl; });
    controls_[id] = std::move(control);
    // Sent after storing, so that a listener can find the control.
    if (gEvent) gEvent->dispatchTaskEvent(RegisteredControl{.controlId = id});
}

void Controls::cancelRegisterControlID(std::string_view id) {
    if (const auto found = controls_.find(id); found != controls_.end()) controls_.erase(found);
}

const Controls::Control* Controls::getControlById(std::string_view id) const {
    const auto found = controls_.find(id);
    return found != controls_.end() && found->second.ctrl ? &found->second : nullptr;
}
