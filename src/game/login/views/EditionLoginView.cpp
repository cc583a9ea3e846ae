/*
 * Builds the login screens of several channels from one class, with an Edition for each that lists
 * its main sign-in, extra services, legal lines and need for consent. The rows register a maker
 * under the name by which createLoginScreen() looks it up. build() then reads the edition to add
 * the parts, and a service chosen beforehand starts its sign-in at once.
 */
#include "game/login/views/EditionLoginView.h"

#include "core/Edition.h"
#include "core/messages/Questions.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"
#include "game/general/HManagerCommand.h"
#include "game/gm/GmMessages.h"
#include "game/login/views/AppStorePrivacy.h"
#include "game/platform/PlatformMessages.h"
#include "game/platform/SignIn.h"
#include "net/ProxyManager.h"
#include "ui/screens/Widgets.h"
#include "ui/widgets/QVButton.h"

namespace {

constexpr EditionLoginView::Service facebook{LOGIN_WITH_FACEBOOK, "icon_facebook", "Mobile_Accsetting_5"};

const EditionLoginView::Edition googlePlay{
    .services = {{LOGIN_WITH_GOOGLE, "icon_google", "Mobile_Accsetting_6"}, facebook}};
// The false is the service's mask, which signInWith() receives for Game Center.
const EditionLoginView::Edition ios{
    .services = {{LOGIN_WITH_GAMECENTER, "icon_GameCenter", "Game_center", false}, facebook},
    .asksForConsent = true};
const EditionLoginView::Edition tirrel{.main = LOGIN_WITH_Tirrel, .hasLegalLines = true};
const EditionLoginView::Edition pasko{.main = LOGIN_WITH_Pasko, .hasLegalLines = true};

// The edition is a template argument so that each maker is a plain function without captures, as
// the rows need. It has to be a constant with static storage.
template <const EditionLoginView::Edition& edition>
std::unique_ptr<LoginScreen> make() {
    return std::make_unique<EditionLoginView>(edition);
}
const LoginScreens::Entry rows[] = {
    {"LoginView_ZintGooglePlay", make<googlePlay>},
    {"LoginView_IOS", make<ios>},
    {"LoginView_ZINTTirrel", make<tirrel>},
    {"LoginView_ZINTPasko", make<pasko>},
};

constexpr float besideMain = 310;
constexpr int aboveDialogs = 10000;  ///< in the scene, where the server's news open too

}  // namespace

void EditionLoginView::build() {
    showTitle();
    // One button serves both cases: an edition without a main service logs in as a guest, the
    // others go through their partner's sign-in.
    page().part<QVButton>("btnTryGame").onClicked([this] {
        if (edition_.main == LOGIN_WITH_NONE) return loginAsGuest();
        setLastLoginType(edition_.main);
        gPlatform->login(scope(), edition_.main, [](const SdkAccount&) {});  // the phone brings the account
    });
    // The first service stands at -310 and the second at 310, on either side of the main button; a
    // third would land at 930.
    float x = -besideMain;
    for (const Service& service : edition_.services) {
        addService(service, x);
        x += 2 * besideMain;
    }
    if (edition_.hasLegalLines) addLegalLines();
    tell(StartUpApp{});
    followNotice();
    // The panel goes into the parent, not into this screen, to lie above dialogs there. So the
    // screen must already have a parent when build() runs.
    if (edition_.asksForConsent && !AppStorePrivacy::isAgreed())
        parent()->add(std::make_unique<AppStorePrivacy>(), aboveDialogs).init();
    // Signs in without a tap if the choice is among this edition's services; any other value
    // matches nothing.
    const auto chosen = takeChosenService();
    for (const Service& service : edition_.services)
        if (service.type == chosen) signInWith(scope(), service.type, service.mask);
}

void EditionLoginView::onLoginFailed() { page().part<>("btnTryGame").setVisible(true); }

void EditionLoginView::onVersionTapped(int taps) {
    constexpr int tapsForCode = 7;
    // Only the seventh tap itself opens the code entry; the eighth and later ones don't add
    // another.
    if (taps == tapsForCode && gEdition->hasDeveloperTools) add(importClass(DebugCode{}));
}

void EditionLoginView::addService(const Service& service, float x) {
    auto& button = page()
                       .part<>("services")
                       .add(createButton({.images = {"bind_btn_orange1.png", "bind_btn_orange2.png",
                                                     "bind_btn_orange2.png"}}));
    button.setName(service.icon);
    button.setPosition({x, 0});
    const float middle = button.size().height / 2;
    auto& icon = button.make<Sprite>(service.icon);
    icon.align(anchor::left, {15, middle});
    auto& text = button.add(createLabel({.text = Words::key(service.text), .color = QVColor::ricewhite}));
    // The text starts 30 behind the icon: with an icon 60 wide, at 15 + 60 + 30 = 105.
    text.align(anchor::left, {15 + icon.size().width + 30, middle});
    // The handler refers to the entry in edition_.services, so that list must stay unchanged while
    // the button lives.
    button.onClicked([this, &service] { signInWith(scope(), service.type, service.mask); });
}

/// The law of the partners' country asks for them.
void EditionLoginView::addLegalLines() {
    std::vector<std::string> lines{"抵制不良游戏  拒绝盗版游戏  注意自我保护  谨防受骗上当",
                                   "适度游戏益脑  沉迷游戏伤身  合理安排时间  享受健康生活"};
    // The edition's own lines follow the two fixed ones and may be none.
    lines.insert(lines.end(), gEdition->legalLines.begin(), gEdition->legalLines.end());
    float y = 0;
    for (const std::string& line : lines) {
        page()
            .part<>("legalLines")
            .add(createLabel({.text = Finished{line}, .color = QVColor::ricewhite, .align = Align::Centre}))
            .setPosition({0, y});
        // Each line stands 20 below the one before: 0, -20, -40.
        y -= 20;
    }
}

/// The button is there as long as the server has something to say.
void EditionLoginView::followNotice() {
    auto& button = page().part<QVButton>("btnNotice");
    button.onClicked([] { _GPHP<HManagerProxy>()->requestNotice(true); });
    // Bound before the request below, so that its answer already finds the button listening. The
    // binding uses the button's scope because the handler holds a reference to it.
    _GPHC<HManagerCommand>()->getBindData().bind(
        button.scope(), "showNotice",
        [&button](const std::string&, const Data& shown) { button.setVisible(shown.truth()); });
    _GPHP<HManagerProxy>()->requestNotice();
}
