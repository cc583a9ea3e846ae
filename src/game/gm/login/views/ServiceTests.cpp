#include "game/gm/login/views/ServiceTests.h"

#include "base/Log.h"
#include "game/gm/login/views/BindAccountTestView.h"
#include "game/gm/login/views/DeveloperLogin.h"
#include "game/login/LoginMgr.h"
#include "game/platform/SignIn.h"
#include "ui/sound/VoiceEngine.h"
#include "ui/widgets/QVButton.h"

#include <memory>

namespace {

struct Test {
    const char* text;
    void (*run)(DeveloperLogin& screen);
};

/// All that the service says is the account, and its password too.
void enterWithFacebook(DeveloperLogin& screen) {
    gPlatform->login(screen.scope(), LOGIN_WITH_FACEBOOK, [&screen](const SdkAccount& account) {
        screen.pointAt({});
        gLoginMgr->registerAccount({.uid = account.text, .name = newLordName(), .password = account.text});
    });
}

void showFacebookAccount(DeveloperLogin& screen) {
    gPlatform->login(screen.scope(), LOGIN_WITH_FACEBOOK, [](const SdkAccount& account) {
        log::info("signed in: ", account.id, ", ", account.displayName);
    });
}

void testBinding(DeveloperLogin& screen) { screen.make<BindAccountTestView>().showUI({}); }

constexpr Test tests[] = {
    {"Google signIn",
     [](DeveloperLogin& screen) { gPlatform->login(screen.scope(), LOGIN_WITH_GOOGLE, {}); }},
    {"Google signOut", [](DeveloperLogin&) { gPlatform->logout(); }},
    {"test payment", [](DeveloperLogin&) { gPlatform->pay("pku1", "20"); }},
    {"facebook sign in", enterWithFacebook},
    {"facebook access_token", showFacebookAccount},
    {"share test", testBinding},
    {"sendMsg", [](DeveloperLogin&) {}},
};

/// The first tap enters the room, the next one leaves it.
void addVoiceTest(QVButton& button) {
    button.onClicked([isInside = false]() mutable {
        constexpr const char* room = "morvath";
        isInside ? gVoice->call(&VoiceKit::leaveConference, room)
                 : gVoice->call(&VoiceKit::joinConference, room);
        isInside = !isInside;
    });
}

}  // namespace

void addServiceTests(Node& place, DeveloperLogin& screen) {
    constexpr int columns = 4;
    constexpr float across = 220, down = -55;
    int count = 0;
    const auto addButton = [&](const char* text) -> QVButton& {
        auto& button =
            place.add(createButton({.images = ButtonImages::red(), .text = Finished{text}, .size = 14}));
        button.setName(text);
        button.setPosition({across * float(count % columns), down * float(count / columns)});
        ++count;
        return button;
    };
    for (const Test& test : tests) addButton(test.text).onClicked([&test, &screen] { test.run(screen); });
    if (gVoice->isSDKValid()) addVoiceTest(addButton("VOICE ENGINE"));
}
