/*
 * Gathers the scenes, views, mediator screens, tips, settings pages and login screens from their
 * registries into one list of uniform entries. Each entry can open its screen with sample data and
 * hands back a function that closes it, which for tips, views and mediator screens first checks
 * that the screen is still there. The openers work on the running game, so a caller signs in and
 * enters the fitting scene before using them. They also refer to the registries' own entries,
 * which therefore have to outlive the list.
 */
#include "game/ScreenList.h"

#include "base/Text.h"
#include "engine/Engine.h"
#include "game/TestGame.h"
#include "game/arena/ArenaMgr.h"
#include "game/campaign/expedition/ExpeditionMgr.h"
#include "game/cityfunctions/alchemy/HAlchemyCommand.h"
#include "game/cityfunctions/prison/HPrisonCommand.h"
#include "game/guild/GuildGame.h"
#include "game/guild/GuildMgr.h"
#include "game/login/views/LoginScreen.h"
#include "game/mail/HEmailCommand.h"
#include "game/settings/SettingsMessages.h"
#include "game/settings/views/SettingPages.h"
#include "game/world/SWorldProxy.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/scenes/Scenes.h"
#include "ui/screens/Mediator.h"
#include "ui/tips/QVIconTips.h"
#include "ui/tips/TipsPanel.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cctype>
#include <set>
#include <stdexcept>

namespace {

constexpr const char* city = "CityScene";
constexpr const char* world = "WorldScene";
constexpr const char* login = "LoginScene";

constexpr const char* goneEarly = "nothing was there to look at: the sample has to keep the screen open";

using Close = ListedScreen::Close;

bool holds(std::string_view name, std::string_view word) {
    const auto small = [](unsigned char letter) { return std::tolower(letter); };
    // The empty word needs its own test: searching for it yields an empty range, which would read
    // as not found.
    return word.empty() || !std::ranges::search(name, word, {}, small, small).empty();
}

/// Without namespaces, and with only the characters of an identifier.
std::string plain(const std::string& name) {
    std::string last = text::split(name, ':').back();
    std::ranges::replace_if(
        last, [](unsigned char c) { return !std::isalnum(c); }, '_');
    return last;
}

// A view that does not open throws here, at its own opening. The closer holds the view weakly,
// since the view may go away by itself; the ASSERT then leaves the closer before the pointer is
// used.
Close openView(const ViewArguments& arguments) {
    BaseView* view = gSceneMgr->getScene().openView(arguments);
    if (!view) throw std::runtime_error(arguments.name() + " opens no view");
    return [view = Weak<BaseView>(*view)] {
        ASSERT_TRUE(view && view->isShown()) << goneEarly;
        gSceneMgr->getScene().removeView(*view.get());
    };
}

/// A tap on the map asks for them. Here they are those of the castles and the nest that the samples name.
void askForDetailsOfCells() {
    for (const MeshId cell : {MeshId{120, 240}, MeshId{114, 236}, MeshId{146, 262}, MeshId{118, 250}})
        _GPSP<SWorldProxy>()->requestMeshDetailedData(1, cell.x, cell.y);
}

Close showMediatorScreen(const std::string& name, const ScreenKind& kind) {
    // Looked up before the sample is shown, so a scene without this screen fails by name. The
    // closer keeps the plain pointer and must run while that scene still stands.
    UiBaseNode* screen = gNotificationCenter->findScreen(name);
    if (!screen) throw std::runtime_error("the scene has no " + name);
    kind.showSample();
    if (kind.table == ScreenTable::World) askForDetailsOfCells();
    return [screen] {
        EXPECT_TRUE(screen->isShowUI()) << goneEarly;
        // One more refresh while the screen is open, so that this path runs too before the screen
        // is removed.
        screen->refershUI();
        screen->removeUI();
    };
}

Close showTips(const ViewArguments& data) {
    // Tips are shown for a node, so an empty one in the middle of the screen serves as their icon.
    Node& icon = gSceneMgr->addView(std::make_unique<Node>());
    icon.setPosition(engine().screen().at(anchor::centre));
    gTips->show({.data = data, .obj = icon});
    return [] { EXPECT_TRUE(gTips->close()) << goneEarly; };
}

Close showLoginScreen(std::unique_ptr<LoginScreen> screen) {
    BaseScene& scene = gSceneMgr->getScene();
    scene.child("loginView")->remove();
    scene.add(std::move(screen)).init();
    // Nothing to undo, so the closer is empty. Callers must test for that, as calling an empty
    // std::function throws.
    return {};
}

}  // namespace

void PrintTo(const ListedScreen& screen, std::ostream* out) { *out << screen.name; }

std::vector<ListedScreen> allScreens(const std::string& word) {
    std::vector<ListedScreen> all;
    // Opening does nothing, because entering the scene already shows it. Scenes come first so that
    // in a clash of names the other screen is renamed: isScene() compares the name with the
    // scene's.
    for (const auto& [name, make] : Scenes::all()) all.push_back({name, [] { return Close(); }, name});
    for (const auto& [arguments, kind] : Views::all()) {
        if (holds(kind.path, ".test.")) continue;  // made up by another test
        const std::string name = text::split(kind.path, '.').back();
        // The arguments' name is added only where the view's name does not already contain it: for
        // a view BagView, "bag" adds nothing, while "Shop" gives BagView_Shop.
        all.push_back({holds(name, arguments) ? name : name + "_" + plain(arguments),
                       [&kind] { return openView(kind.sample); }});
    }
    for (const auto& [name, kind] : Screens::all())
        if (!plain(name).starts_with("Test"))
            all.push_back({name, [&name, &kind] { return showMediatorScreen(name, kind); },
                           kind.table == ScreenTable::World ? world : city,
                           kind.table == ScreenTable::City ? city : world});
    for (const auto& [name, kind] : TipsPanels::all())
        all.push_back({name, [&kind] { return showTips(kind.sample); }});
    for (const auto& [name, page] : SettingPages::all())
        if (!page.isThere)  // the others are inspected by the tests that make them appear
            all.push_back({"SettingPage_" + name, [&name] { return openView(Settings{.page = name}); }});
    for (const auto& [name, make] : LoginScreens::all())
        all.push_back({name, [&make] { return showLoginScreen(make()); }, login});

    // GoogleTest ends the whole program over a name that stands twice or is no identifier.
    std::set<std::string> taken;
    for (ListedScreen& screen : all)
        for (screen.name = plain(screen.name); !taken.insert(screen.name).second;) screen.name += '_';
    // Filtered only after the naming, so a screen has the same name whichever word is asked for.
    std::erase_if(all, [&](const ListedScreen& screen) { return !holds(screen.name, word); });
    return all;
}

void loginForScreens(TestGame& game) {
    game.login("veteran");
    joinGuild(game);                                   // some screens are for members alone
    _GPHP<HAlchemyProxy>()->requestAlchemyViewData();  // and some show one entry of a list seen before
    _GPHP<HPrisonProxy>()->requestPrisonViewData();
    _GPHP<HEmailProxy>()->requestGetAllEMail();
    gGuildMgr->boss.getGroupActivityView();
    gArenaMgr->openArenaView({}, true);
    gArenaMgr->openRankList(1);
    gArenaMgr->loadLogs();
    gArenaMgr->OpenShop();
    gExpeditionMgr->shop(ShOPTYPE::DUNGEON).view();
    // Gives the requests above time to be answered before a screen is opened.
    game.pass(0.3s);
}

void enterScene(TestGame& game, const std::string& name) {
    // The name must be that of a registered scene, since the result of the search is dereferenced
    // unchecked.
    gSceneMgr->replaceScene((*Scenes::find(name))());
    game.pass(0.1s);
}
