#pragma once

#include "base/Log.h"
#include "base/LoggedText.h"
#include "engine/Engine.h"
#include "engine/widgets/TextField.h"
#include "game/TestGame.h"

/// A developer at the login screen, with the log in its file as the real program has it.
class TestDeveloper : public TestGame {
public:
    explicit TestDeveloper(TestDevice device = {}) : TestGame(std::move(device)) {
        log::openFile(engine().writableFolder());
    }
    ~TestDeveloper() { log::closeFile(); }

    void tapVersion(int times) {
        while (times-- > 0) tap("version");
    }
    /// Types this in the place of what the field holds, and ends with the return key.
    void fill(const std::string& field, const std::string& text) {
        tap(field);
        while (!typed(field).empty()) key("Backspace");
        type(text);
        key("Return");
    }
    std::string typed(const std::string& field) { return dynamic_cast<TextField&>(part(field)).text(); }

    std::vector<Data> logins() { return server.received("IndexAction.index"); }
    std::string logged() { return loggedText(engine().writableFolder()); }
};
