/*
 * Logs a player in and takes him to the world map before a test begins; open and press then wait
 * half a second, so that answers and screens are there.
 */
#pragma once

#include "game/TestGame.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/NotificationCenter.h"

/// A player who looks at the world map.
class TestWorld : public TestGame {
public:
    explicit TestWorld(const std::string& account = "veteran") {
        login(account);
        goThere();
    }

    template <class Show>
    void open(const Show& show) {
        _GSN(show);
        pass(0.5s);
    }
    void press(const std::string& button) {
        tap(button);
        pass(0.5s);
    }

protected:
    void goThere() {
        gSceneMgr->enterWorld();
        pass(3s);
    }
};
