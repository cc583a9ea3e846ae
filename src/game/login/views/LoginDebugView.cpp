/*
 * Builds a panel for signing in with typed accounts and switching the game server, and the small
 * text field that opens it. The panel's button handlers keep references to its own text fields, so
 * they work as long as the panel stands. Account actions go to gLoginMgr, server changes through
 * gNetwork and gEdition. The field listens to its own changes and lays the panel over the login
 * screen when its text equals the edition's code.
 */
#include "game/login/views/LoginDebugView.h"

#include "core/Edition.h"
#include "core/LorwickConfig.h"
#include "engine/Engine.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/TextField.h"
#include "game/login/LoginMgr.h"
#include "game/login/RandomAccount.h"
#include "game/login/views/BindAccountTestView.h"
#include "net/http/GameNetwork.h"
#include "ui/widgets/QVButton.h"

namespace {

constexpr float besidePanel = 350;
constexpr int aboveAll = 1000;

// The address in gEdition follows only if changeServer accepts the new one; an empty address
// leaves both as they were.
void pointAt(const std::string& server) {
    if (!server.empty() && gNetwork->changeServer(server)) gEdition->HTTP_SERVER_URL = server;
}

}  // namespace

std::unique_ptr<Node> createLoginDebugView() {
    auto panel = std::make_unique<Node>();
    panel->setName("loginDebug");
    const Vec2 middle = engine().screen().at(anchor::centre);
    auto& page = panel->add(Layout::load("loginDebugNode.layout"));
    page.align(anchor::centre, middle);
    page.onTap([] {});  // nothing under it can be touched
    auto& binding = panel->make<BindAccountTestView>();
    binding.setPosition({-besidePanel, 0});
    binding.showUI({});

    auto& account = page.part<TextField>("TextField_Account");
    auto& password = page.part<TextField>("TextField_Password");
    const auto remembered = gLoginMgr->getDefaultData();
    if (!remembered.account.empty()) {
        account.setText(remembered.account);
        password.setText(remembered.password);
    }
    // Reads the fields when it is called, so what is stored is the text at the time of the tap.
    const auto remember = [&account, &password] {
        gLoginMgr->setDefaultData({account.text(), password.text(), "0"});
    };
    const auto onTap = [&page](const char* button, std::function<void()> tapped) {
        page.part<QVButton>(button).onClicked(std::move(tapped));
    };
    // Captures the node itself, not the unique_ptr, which has handed the panel to the caller by
    // the time of a tap.
    onTap("btnExit", [&panel = *panel] { panel.remove(); });
    onTap("btnLogin", [&account, &password, remember] {
        gLoginMgr->login(account.text(), password.text());
        remember();
    });
    onTap("btnRegister", [&account, &password, remember] {
        gLoginMgr->registerAccount(
            {.uid = account.text(), .name = account.text(), .password = password.text()});
        remember();
    });
    // Fills in the fields and sends nothing; logging in or registering takes another tap.
    onTap("btnRandAccount", [&account, &password] {
        account.setText(randomAccount());
        password.setText(gEdition->debugPassword);
    });
    onTap("btnFBService", [] { pointAt(gEdition->productionServer); });
    onTap("btnTestService", [] { pointAt(gEdition->testServer); });
    onTap("btn12", [] { pointAt(gEdition->developmentServer); });
    return panel;
}

void addDebugCodeField(Node& loginScreen) {
    if (!gEdition->hasDeveloperTools) return;
    auto& field = loginScreen.make<TextField>(TextFieldOptions{
        .size = {30, 30}, .image = DEFAULT_TEXT_INPUT_IMAGE, .text = std::string(1, 'v'), .limit = 300});
    field.setName("debugCode");
    field.align(anchor::rightTop, engine().screen().at(anchor::rightTop));
    if (gEdition->debugPanelCode.empty()) return;  // or an emptied field would be the code
    // The flag lives in the handler and stays set after the panel is closed, so one field opens
    // one panel.
    field.changed.connect(field.scope(), [&field, &loginScreen, wasOpened = false]() mutable {
        if (wasOpened || field.text() != gEdition->debugPanelCode) return;
        wasOpened = true;
        loginScreen.add(createLoginDebugView(), aboveAll);
    });
}
