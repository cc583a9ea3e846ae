/*
 * Lays out a grid of buttons, each of which tries one service of the phone. The table of tests
 * gives a button its text and a plain function that receives the screen, whose scope the sign-in
 * calls use. The voice test stands apart because it has to remember whether the room was entered.
 */
#include "game/login/ServiceTests.h"

#include "base/Log.h"
#include "game/login/BindAccountTestView.h"
#include "game/login/LoginMgr.h"
#include "game/login/SignIn.h"
#include "game/ui/QVButton.h"
#include "game/ui/VoiceEngine.h"

#include <memory>

namespace {

struct Test {
    const char* text;
    void (*run)(Node& screen);
};

void enterWithFacebook(Node& screen) {
    gPlatform->login(screen.scope(), LOGIN_WITH_FACEBOOK, [](const SdkAccount& account) {
        // The text of the Facebook account serves as both uid and password, while the lord gets a
        // new name.
        gLoginMgr->registerAccount({.uid = account.text, .name = newLordName(), .password = account.text});
    });
}

void showFacebookAccount(Node& screen) {
    gPlatform->login(screen.scope(), LOGIN_WITH_FACEBOOK, [](const SdkAccount& account) {
        log::info("signed in: ", account.id, ", ", account.displayName);
    });
}

void testBinding(Node& screen) {
    auto& view = screen.make<BindAccountTestView>();
    view.showUI({});
}

constexpr Test tests[] = {
    {"Google signIn", [](Node& screen) { gPlatform->login(screen.scope(), LOGIN_WITH_GOOGLE, {}); }},
    {"Google signOut", [](Node&) { gPlatform->logout(); }},
    {"test payment", [](Node&) { gPlatform->pay("pku1", "20"); }},
    {"facebook sign in", enterWithFacebook},
    {"facebook access_token", showFacebookAccount},
    {"share test", testBinding},
    {"sendMsg", [](Node&) {}},
};

/// The first tap enters the room, the next one leaves it.
void addVoiceTest(QVButton& button) {
    // The flag lives inside the handler, which is why the lambda is mutable; it flips with each
    // tap, without waiting for the outcome of the call.
    button.onClicked([isInside = false]() mutable {
        constexpr const char* room = "morvath";
        isInside ? gVoice->call(&VoiceKit::leaveConference, room) : gVoice->call(&VoiceKit::joinConference, room);
        isInside = !isInside;
    });
}

}  // namespace

void addServiceTests(Node& place, Node& screen) {
    constexpr int columns = 4;
    constexpr float across = 220, down = -60;
    int count = 0;
    const auto addButton = [&](const char* text) -> QVButton& {
        auto& button = place.add(createButton({.images = ButtonImages::red(), .text = Finished{text}, .size = 14}));
        // Rows fill from the left, four to each: the sixth button has count 5 and lands at column
        // 1, row 1, which is (220, -60).
        button.setPosition({across * float(count % columns), down * float(count / columns)});
        ++count;
        return button;
    };
    // The table is static, so a reference to its entry stays valid in the handler. The screen is
    // held by reference too and has to outlive the buttons.
    for (const Test& test : tests) addButton(test.text).onClicked([&test, &screen] { test.run(screen); });
    // Comes last and only with a valid voice SDK, so its absence leaves no gap in the grid.
    if (gVoice->isSDKValid()) addVoiceTest(addButton("VOICE ENGINE"));
}
