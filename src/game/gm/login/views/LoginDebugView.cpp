#include "core/Edition.h"
#include "core/LorwickConfig.h"
#include "engine/Engine.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/TextField.h"
#include "game/gm/GmMessages.h"
#include "game/gm/login/RandomAccount.h"
#include "game/gm/login/views/BindAccountTestView.h"
#include "game/login/LoginMgr.h"
#include "net/http/GameNetwork.h"
#include "ui/screens/Widgets.h"
#include "ui/widgets/QVButton.h"

namespace {

constexpr float besidePanel = 350;
constexpr int aboveAll = 1000;

void pointAt(const std::string& server) {
    if (!server.empty() && gNetwork->changeServer(server)) gEdition->HTTP_SERVER_URL = server;
}

/// Lets developers log in with typed accounts, make new ones and choose the game server.
std::unique_ptr<Node> createPanel() {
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
    const auto remember = [&account, &password] {
        gLoginMgr->setDefaultData({account.text(), password.text(), "0"});
    };
    const auto onTap = [&page](const char* button, std::function<void()> tapped) {
        page.part<QVButton>(button).onClicked(std::move(tapped));
    };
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
    onTap("btnRandAccount", [&account, &password] {
        account.setText(randomAccount());
        password.setText(gEdition->debugPassword);
    });
    onTap("btnFBService", [] { pointAt(gEdition->productionServer); });
    onTap("btnTestService", [] { pointAt(gEdition->testServer); });
    onTap("btn12", [] { pointAt(gEdition->developmentServer); });
    return panel;
}

class DebugCodeField : public TextField {
public:
    explicit DebugCodeField(const DebugCode&)
        : TextField({.size = {30, 30},
                     .image = DEFAULT_TEXT_INPUT_IMAGE,
                     .text = std::string(1, 'v'),
                     .limit = 300}) {
        setName("debugCode");
        align(anchor::rightTop, engine().screen().at(anchor::rightTop));
        changed.connect(scope(), [this] {
            // While the code is unset, an emptied field would be the code.
            if (wasOpened_ || text().empty() || text() != gEdition->debugPanelCode) return;
            wasOpened_ = true;
            parent()->add(createPanel(), aboveAll);
        });
    }

private:
    bool wasOpened_ = false;
};
const WidgetRow<DebugCodeField, DebugCode> row;

}  // namespace
