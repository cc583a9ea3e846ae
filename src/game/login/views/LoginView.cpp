/*
 * Offers the sign-in buttons of the build's channel and turns a tap into a service sign-in, a
 * guest login or the registration of an account. build prepares the page for players or
 * developers, then signInAtStart either signs in at once or shows buttons. showButtons fills the
 * row from names that it looks up in the choices table, and a failed login leads back to it
 * through onLoginFailed. The guest and QQ paths share the stored isQQSpace flag, and both set the
 * server before they send the account.
 */
#include "game/login/views/LoginView.h"

#include "core/Channel.h"
#include "core/Edition.h"
#include "core/LocalData.h"
#include "core/LorwickConfig.h"
#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "engine/Engine.h"
#include "engine/device/Phone.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/RichText.h"
#include "game/gm/GmMessages.h"
#include "game/login/LoginMgr.h"
#include "game/platform/PlatformMessages.h"
#include "game/platform/SignIn.h"
#include "net/http/GameNetwork.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/screens/Widgets.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

// One sign-in button. `part` is the name used in the channel rows and also the node's name; `icon`
// may be null. `tapped` gets the view as an argument because the table is static and belongs to no
// view.
struct LoginView::Choice {
    const char* part;
    const char* icon;
    LabelText text;
    void (*tapped)(LoginView& view);
};

namespace {

const LoginScreens::Entry row{"LoginView",
                              []() -> std::unique_ptr<LoginScreen> { return std::make_unique<LoginView>(); }};

constexpr float buttonWidth = 300, narrowestGap = 20;

/// From left to right.
struct ChannelRow {
    std::string channel;
    std::vector<std::string> buttons;
};
// The first row whose channel matches counts. Each name must have an entry in LoginView::choices,
// where showButtons expects to find it.
const ChannelRow channels[] = {
    {ChannelType::PLATFORM_Quorlan, {"btnGoogle", "btnFacebook", "btnTryGame"}},
    {ChannelType::PLATFORM_ZintGooglePlay, {"btnGoogle", "btnTryGame"}},
    {ChannelType::PLATFORM_QZONE, {"btnQQ", "btnTryGame"}},
    {ChannelType::PLATFORM_Russia, {"btnGoogle", "btnVK", "btnTryGame"}},
};
const std::vector<std::string> usualButtons{"btnTryGame"};

bool isDesktop() { return engine().machine().phone.system() == "windows"; }

void signIn(LoginView& view, LoginType type) { signInWith(view.scope(), type, type != LOGIN_WITH_GOOGLE); }

const std::vector<std::string>& buttonsOfChannel() {
    for (const ChannelRow& row : channels)
        if (isChannel(row.channel)) return row.buttons;
    return usualButtons;
}

/// From the middle of the screen. Two stand further from the edges than three; on a narrow screen they move
/// outwards rather than touch each other.
std::vector<float> placesFor(std::size_t count) {
    const float width = engine().screen().width;
    if (count == 1) return {0};
    const float edge = count == 2 ? 160 : 90;
    const float closest = (buttonWidth + narrowestGap) * float(count - 1) / 2;
    // Places are the buttons' centres, hence the half width. On a screen 1136 wide, three buttons
    // get 568 - 90 - 150 = 328, just above the closest allowed 320; on 960 the same sum gives 240,
    // so 320 is used.
    const float outer = std::max(width / 2 - edge - buttonWidth / 2, closest);
    // Any count but one or two gets three places, so a row can hold three buttons at most. An
    // empty list also ends here, but showButtons then reads none of them.
    return count == 2 ? std::vector{-outer, outer} : std::vector{-outer, 0.0f, outer};
}

}  // namespace

const LoginView::Choice LoginView::choices[] = {
    {"btnTryGame", nullptr, "word_tryGameLogin", [](LoginView& view) { view.loginWithoutAccount(); }},
    {"btnGoogle", "icon_google", "Mobile_Accsetting_6",
     [](LoginView& view) { signIn(view, LOGIN_WITH_GOOGLE); }},
    {"btnVK", "icon_VK", Finished{"VK"}, [](LoginView& view) { signIn(view, LOGIN_WITH_VK); }},
    {"btnFacebook", "icon_facebook", Finished{"Facebook"},
     [](LoginView& view) { signIn(view, LOGIN_WITH_FACEBOOK); }},
    {"btnQQ", nullptr, "QQ_Login", [](LoginView& view) { view.loginFromQQ(); }},
};

void LoginView::build() {
    if (gEdition->hasDeveloperTools) {
        addDeveloperTools();
    } else {
        showTitle();
        page().part<>("btnSearch").setVisible(false);
        page().part<>("testPanel").setVisible(true);  // holds nothing but the sign-in buttons
    }
    tell(StartUpApp{});
    signInAtStart();
    if (!isChannel(ChannelType::PLATFORM_Russia)) addBugReportBar();
}

void LoginView::addDeveloperTools() {
    Node& testPanel = page().part<>("testPanel");
    // The lens shows and hides the panel with the buttons, and the hint has to be worked out anew
    // each time.
    page().part<QVButton>("btnSearch").onClicked([this, &testPanel] {
        testPanel.setVisible(!testPanel.isVisible());
        refreshHint();
    });
    // The tools get a callback that empties the button row.
    add(importClass(LoginTools{page(), [this] { showButtons({}); }}));
}

void LoginView::onVersionTapped(int taps) { tell(VersionTapped{taps}); }

void LoginView::addBugReportBar() {
    if (gEdition->bugReportPage.empty()) return;
    const Size screen = engine().screen();
    auto& bar = make<NineSlice>("usually_transparent_black_normal.png", Size{screen.width, 40});
    bar.setName("bugReport");
    bar.align(anchor::top, {screen.width / 2, screen.height});
    bar.add(createLabel({.text = "Bug_report", .color = QVColor::ricewhite, .align = Align::Centre}))
        .setPosition(bar.size().at(anchor::centre));
    bar.onTap([] { engine().machine().phone.open(gEdition->bugReportPage); });
}

// --- Signing in

/// Who has signed in before needs no button, unless it fails.
void LoginView::signInAtStart() {
    const auto last = lastLoginType();
    // takeChosenService stands first in the condition and above the desktop check, so it is called
    // on every start. On Quorlan the player has to tap unless it returns true.
    const bool waitsForTap = !takeChosenService() && isChannel(ChannelType::PLATFORM_Quorlan);
    if (isDesktop()) return showButtons(usualButtons);
    if (waitsForTap || !last) return showButtons(buttonsOfChannel());
    switch (*last) {
        case LOGIN_WITH_GOOGLE:
        case LOGIN_WITH_FACEBOOK:
        case LOGIN_WITH_VK:
            return signIn(*this, *last);
        // The last login was as a guest, so the player goes straight in, without the warning that
        // loginWithoutAccount may show.
        case LOGIN_WITH_NONE:
            return enterAsGuest();
        default:
            showButtons(buttonsOfChannel());
    }
}

// After an automatic sign-in the row is still empty, so this is where the player first gets
// buttons.
void LoginView::onLoginFailed() { showButtons(buttonsOfChannel()); }

void LoginView::showButtons(const std::vector<std::string>& names) {
    Node& place = page().part<>("signInNode");
    // The row is built anew on each call; without this, a failed login would put a second set over
    // the first.
    place.removeChildren();
    const auto places = placesFor(names.size());
    for (std::size_t i = 0; i < names.size(); ++i) {
        // Refers to an entry of the static table, so the click handler can keep the reference
        // after this loop has ended.
        const auto& choice = *std::find_if(std::begin(choices), std::end(choices),
                                           [&](const Choice& choice) { return choice.part == names[i]; });
        auto& button = place.add(createButton({.images = "bind_btn_blue.png", .text = choice.text}));
        button.setName(choice.part);
        button.setPosition({places[i], 0});
        button.onClicked([this, &choice] { choice.tapped(*this); });
        if (choice.icon) button.make<Sprite>(choice.icon).align(anchor::left, {15, button.size().height / 2});
    }
    refreshHint();
}

/// Points at the lens while buttons wait behind it.
void LoginView::refreshHint() {
    // In builds for players testPanel is made visible before any buttons are added, so this hides
    // the hint there.
    const bool hasButtons = !page().part<>("signInNode").children().empty();
    page().part<>("hint").setVisible(hasButtons && !page().part<>("testPanel").isVisible());
}

/// Some shops want the player to know what becomes of an account that hangs on the device.
void LoginView::loginWithoutAccount() {
    gLocal->set(isQQSpace, 0);
    const bool warns = isChannel(ChannelType::PLATFORM_ZintGooglePlay) ||
                       isChannel(ChannelType::PLATFORM_Quorlan) || isChannel(ChannelType::PLATFORM_Russia);
    if (!warns) return enterAsGuest();

    const std::string text =
        _TM("system_tips5").text + "<br/>" + _TM("system_tips6").text + "<br/>" + _TM("system_tips7").text;
    // On these channels the login waits for the player's answer; on the others it has already
    // begun above.
    createMsgBox(scope(),
                 {.text = Finished{text},
                  .textType = MsgBoxTextType::eRichText,
                  .btns = {{.look = {.images = ButtonImages::green(), .text = "word_EG"}, .confirms = true}}},
                 [this](const MsgBoxAnswer& answer) {
                     answer.close();
                     enterAsGuest();
                 });
}

void LoginView::enterAsGuest() const {
    gLocal->set(isQQSpace, 0);  // a tap on QQ may have left it set, also in an earlier run
    // Must come before the login, which would otherwise go to the server set until then.
    pointAtServer();
    loginAsGuest();
}

// A player already marked as bound enters with an empty code; others are asked for one first. The
// flag is set before the question and stays set if no answer comes, which is why enterAsGuest
// clears it.
void LoginView::loginFromQQ() {
    gLocal->set(isQQSpace, 1);
    if (gLocal->get(hasBoundQQ) == 1) return enterFromQQ({});
    createMsgBox(
        scope(),
        {.text = "signin_temporary_ID", .textType = MsgBoxTextType::eInPut, .titleName = "word_binding"},
        [this](const MsgBoxAnswer& answer) {
            // The typed code is read while the box still stands.
            enterFromQQ(answer.box->getInputLabel());
            answer.close();
        });
}

// The device's id serves as both account and password, so the code is all that a player ever types
// here.
void LoginView::enterFromQQ(const std::string& code) {
    const std::string id = engine().machine().phone.deviceId();
    pointAtServer();
    gLoginMgr->registerAccount({.uid = id, .name = newLordName(), .password = id, .uidCode = code});
}

/// A developer may have tried another one.
void LoginView::pointAtServer() const {
    // The debug panel stores each server it has switched to in this field, so the developer's
    // choice is used for the account call that follows.
    if (gEdition->hasDeveloperTools) gNetwork->changeServer(gEdition->HTTP_SERVER_URL);
}
