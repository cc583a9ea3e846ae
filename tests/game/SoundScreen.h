#pragma once

#include "engine/nodes/Excuse.h"

#include <source_location>
#include <string>
#include <vector>

class TestGame;

/// Fails the test for everything on the screen that a player would call broken; `Flaw` lists the kinds.
/// AllScreensTest does this for every screen as it opens. A feature's test does it for the other states, once
/// the screen has come to rest:
///
///     game.tap("tabMembers");
///     game.pass(1s);
///     expectSoundScreen(game);
///
/// `TestDisplay` gives the screen another size. What lies behind the dark layer of a dialog is not judged,
/// and scrolled content may lie off the screen. Any other flaw that is meant gets an `Excuse` at its screen.
void expectSoundScreen(TestGame& game, std::source_location place = std::source_location::current());
/// The same, and saves the screen as "SUITE_NAME.png" where LORWICK_PICTURES names a folder.
void expectSoundScreen(TestGame& game, const std::string& name,
                       std::source_location place = std::source_location::current());

struct Finding {
    Flaw flaw;
    std::string text;  ///< names the node and what is wrong with it
};
/// What `expectSoundScreen` complains of.
std::vector<Finding> inspectScreen();
