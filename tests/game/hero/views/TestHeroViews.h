#pragma once

#include "base/Files.h"
#include "base/Tables.h"
#include "base/TemporaryFolder.h"
#include "core/messages/Questions.h"
#include "game/SoundScreen.h"
#include "game/hero/TestHeroes.h"
#include "ui/screens/Controls.h"

/// One config table with other content, for as long as this lives.
struct OtherTable {
    OtherTable(const std::string& name, std::string_view json) {
        files::write(folder / (name + ".json"), json);
    }

    TemporaryFolder folder;
    Tables tables{{folder.path(), "assets/config"}};
};

/// The words that the tests of the heroes' screens share.
struct TestHeroViews : TestHeroes {
    /// Taps, and waits until what opens has come to rest.
    void open(const std::string& part) {
        game.tap(part);
        game.pass(1s);
    }
    void openHero(const std::string& id) {
        gHeroMgr->createHeroMainView(id);
        game.pass(1s);
    }
    /// Waits for the button of the result panel.
    void awaitResult() {
        game.pass(4s);
        expectSoundScreen(game);
    }

    static std::string shownHero() { return ask(CurHeroOfMainView{}).value_or("none"); }
    static Node* control(const std::string& id) {
        const Controls::Control* found = gControls->getControlById(id);
        return found ? found->ctrl.get() : nullptr;
    }
};
