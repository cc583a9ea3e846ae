#pragma once

#include "core/language/LangManager.h"
#include "game/items/TestBag.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/gems/GemMessages.h"
#include "game/lord/gems/GemMgr.h"
#include "ui/widgets/QVButton.h"

/// The account "collector". He wears "e5" with three sockets, "e1" with two of which the first is filled,
/// "e6" with one, "e7" with none and the special piece "e8". In the bag lies "e9" with gems in sockets 1 and
/// 3 of 4.
class GemGame : public TestBag {
public:
    GemGame() : TestBag("collector") {}

    void open(const ViewArguments& view) {
        gGemMgr->openView(view);
        pass(1.2s);
    }
    /// Changes the lord's record on the server and fetches it.
    void changeLord(const std::function<void(Data lord)>& change) {
        withState([&](Data& state) { change(state["lord"]); });
        gLordMgr->updateLordInfo();
        pass(0.3s);
    }
    bool isEnabled(const std::string& button) { return static_cast<QVButton&>(part(button)).isEnabled(); }
    /// Takes the prompt off the screen; empty without one.
    Finished prompt() {
        if (!has("prompt")) return {};
        const Finished shown{text("prompt")};
        part("prompt").remove();
        return shown;
    }

    Scope scope;
};
