#include "game/gm/login/views/DeveloperLogin.h"

#include "base/Log.h"
#include "base/Text.h"
#include "core/DebugSwitches.h"
#include "core/Edition.h"
#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "engine/Engine.h"
#include "engine/device/LocalStore.h"
#include "engine/device/Phone.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/ColorLayer.h"
#include "engine/widgets/TextField.h"
#include "game/gm/GmMessages.h"
#include "game/gm/login/views/LogViewer.h"
#include "game/gm/login/views/RegisterForm.h"
#include "game/gm/login/views/ServiceTests.h"
#include "game/login/LoginMgr.h"
#include "game/platform/SignIn.h"
#include "net/http/GameNetwork.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMessages.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/Widgets.h"
#include "ui/widgets/QVButton.h"

namespace {

const WidgetRow<DeveloperLogin, LoginTools> row;

constexpr int tapsForTools = 5, tapsForChannels = 6;
constexpr const char* lastUser = "lastUserId";  ///< empty after a guest's login

/// The button that closes the log lies over it, and the log over everything else.
constexpr int logOrder = 1000, logButtonOrder = logOrder + 1;

std::unique_ptr<QVButton> createCopyButton(const std::string& text) {
    auto button = createButton({.images = ButtonImages::plate("blue_76_34"), .text = "word_copy2"});
    button->setName("btnCopy");
    button->onClicked([text] { engine().machine().phone.copyToClipboard(text); });
    return button;
}

/// None, Google's, QQ's, and none again.
void changeChannel() {
    std::string& channel = gPlatform->getRomSetting().channelType;
    channel = channel.empty()                                   ? ChannelType::PLATFORM_ZintGooglePlay
              : channel == ChannelType::PLATFORM_ZintGooglePlay ? ChannelType::PLATFORM_QZONE
                                                                : "";
}

}  // namespace

DeveloperLogin::DeveloperLogin(const LoginTools& options)
    : page_(options.page),
      remakeButtons_(options.remakeButtons),
      dot_(add(importClass(DebugDot{}), DebugDot::order)) {
    fillPanel();
    addCorner();
    gQuestions->obey<VersionTapped>(scope(), [this](const auto& tapped) { onVersionTapped(tapped.taps); });
}

bool DeveloperLogin::pointAt(const std::string& machine) const {
    if (machine.empty()) return gNetwork->changeServer(gEdition->HTTP_SERVER_URL);
    const auto number = text::toWhole(machine);
    if (number && *number >= 0 && *number <= 255 && !gEdition->localNetwork.empty())
        return gNetwork->changeServer(text::of("http://", gEdition->localNetwork, *number, "/"));
    log::warn("a server of the house needs a number from 0 to 255, and the setting localNetwork");
    return false;
}

// --- Accounts

void DeveloperLogin::fillPanel() {
    auto& form = page_.part<>("accountPanel").add(Layout::load("loginDeveloperForm.layout"));
    auto& tests = page_.part<>("testPanel").add(Layout::load("loginDeveloperTests.layout"));
    form_ = form;
    tests_ = tests;
    addServiceTests(tests.part<>("buttons"), *this);

    auto& server = tests.part<TextField>("server");
    const auto remembered = gLoginMgr->getDefaultData();
    if (!remembered.account.empty()) {
        form.part<TextField>("account").setText(remembered.account);
        form.part<TextField>("password").setText(remembered.password);
        server.setText(remembered.server);
    }
    server.ended.connect(server.scope(), [this, &server] { pointAt(server.text()); });
    auto& toggle = tests.part<TextField>("switch");
    toggle.ended.connect(toggle.scope(), [&toggle] { gDebug->set(toggle.text()); });
    form.part<QVButton>("btnLogin").onClicked([this, &form, &server] { logIn(form, server.text()); });
    tests.part<QVButton>("btnRegister").onClicked([this] { openRegisterForm(); });
}

void DeveloperLogin::logIn(const Layout& form, const std::string& machine) const {
    const std::string account = form.part<TextField>("account").text();
    const std::string password = form.part<TextField>("password").text();
    gLocal->set(isQQSpace, 0);
    if (!LoginMgr::isMatchEmail(account) || password.empty() || !pointAt(machine)) return;
    gLoginMgr->setDefaultData({account, password, machine});
    setLastLoginType(LOGIN_WITH_NONE);
    gLoginMgr->login(account, password);
}

/// Takes the place of the panel until the way back.
void DeveloperLogin::openRegisterForm() {
    gLocal->set(isQQSpace, 0);
    showPanel(false);
    auto& form = add(createRegisterForm([this](const std::string& machine) { return pointAt(machine); }));
    form.part<QVButton>("btnBack").onClicked([this, &form] {
        form.remove();
        renewPanel();
    });
}

/// On a desktop a touch in the corner clears the screen for a picture.
void DeveloperLogin::addCorner() {
    if (engine().machine().phone.system() != "windows") return;
    Node& corner = page_.part<>("corner");
    corner.setHitArea({-60, 0, 60, 40});
    corner.onTap([this] { showAccountPanel(!page_.part<>("accountPanel").isVisible()); });
}

/// With the debug dot, which belongs to it.
void DeveloperLogin::showAccountPanel(bool shown) {
    page_.part<>("accountPanel").setVisible(shown);
    dot_.setVisible(shown);
}

/// With the corner that shows and hides it.
void DeveloperLogin::showPanel(bool shown) {
    page_.part<>("corner").setVisible(shown);
    showAccountPanel(shown);
}

/// As it was at first, but for the sign-in buttons.
void DeveloperLogin::renewPanel() {
    form_->remove();
    tests_->remove();
    remakeButtons_();
    page_.part<>("testPanel").setVisible(false);
    fillPanel();
    showPanel(true);
}

// --- Behind the version

void DeveloperLogin::onVersionTapped(int taps) {
    if (taps < tapsForTools) return;
    if (taps == tapsForTools) {
        addCornerButtons();
        addIdLine();
    }
    if (taps >= tapsForChannels) {
        changeChannel();
        remakeButtons_();
    }
    addDeviceId();
}

void DeveloperLogin::addCornerButtons() {
    const Size screen = engine().screen();
    auto& log =
        add(createButton({.images = ButtonImages::red(), .text = Finished{"DEBUG LOG"}}), logButtonOrder);
    log.setName("btnLog");
    log.setPosition({screen.width - 90, screen.height - 80});
    log.onClicked([this] { toggleLogViewer(*this, logOrder); });
    auto& server = add(createButton({.images = ButtonImages::red(), .text = Finished{"选择服务器"}}));
    server.setName("btnServer");
    server.setPosition({screen.width - 90, screen.height - 140});
    server.onClicked([] { gSceneMgr->getScene().openView(SelectServerDebug{}); });
}

/// Of the lord who played last.
void DeveloperLogin::addIdLine() {
    const std::string id = engine().machine().store.text(lastUser).value_or("");
    if (id.empty()) return;
    constexpr float gap = 4, margin = 5, aboveEdge = 10;
    auto& line = make<LayoutBox>(LayoutBoxOptions{.gap = gap});
    line.setName("lordId");
    line.add(createLabel({.text = _TC("setUp_type_3_10"), .color = QVColor::yellow}));
    auto number = createLabel({.text = Finished{id}, .color = QVColor::ricewhite});
    const Size size{number->size().width + 2 * margin, number->size().height + 2 * margin};
    line.make<ColorLayer>(Color{0, 0, 0, 120}, size)
        .add(std::move(number))
        .align(anchor::centre, size.at(anchor::centre));
    line.add(createCopyButton(id));
    line.layOut();
    line.align(anchor::bottom, {engine().screen().width / 2, aboveEdge});
}

void DeveloperLogin::addDeviceId() {
    const std::string id = engine().machine().phone.deviceId();
    auto& text = add(createLabel({.text = Finished{"设备id:" + id},
                                  .color = QVColor::red,
                                  .outline = QVColor::white,
                                  .outlineWidth = 1,
                                  .align = Align::Centre}));
    text.setName("deviceId");
    const Vec2 middle = engine().screen().at(anchor::centre);
    text.setPosition(middle);
    add(createCopyButton(id)).align(anchor::left, middle + Vec2{text.size().width / 2 + 10, 0});
}
