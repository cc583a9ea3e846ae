/*
 * Puts a dialog's layout in the middle of the engine's screen and returns it for the caller to
 * fill.
 */
#include "game/lord/talent/views/TalentPanel.h"

#include "engine/Engine.h"
#include "engine/layout/Layout.h"

Layout& addTalentPanel(Node& screen, const char* layout) {
    Layout& panel = screen.add(Layout::load(layout));
    panel.align(anchor::centre, engine().screen().at(anchor::centre));
    panel.onTouch([](const Touch&) { return TouchAnswer::Claim; });
    return panel;
}
