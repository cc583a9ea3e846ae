// Where a player signs in with another account, and where a guest is asked to bind his own.

#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "game/platform/SignIn.h"
#include "game/settings/SettingsMessages.h"
#include "game/settings/SocialServices.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

namespace {

// Offers one button for each service of this edition, stacked from the top down. A click passes on
// the number of the service, and changeAccount() does the rest.
class ChangeAccountView : public QVCommonFrame {
public:
    ChangeAccountView() : QVCommonFrame({.title = "Mobile_Accsetting_13", .style = FRAME_STYLE::eMin}) {
        registerViewType(SMALL_VIEW);
    }

private:
    void createBase() override {
        const auto [width, height] = content().size();
        // In a content 300 high the buttons stand at 260, 195 and 130.
        float y = height - 40;
        for (const SocialService* service : socialServices()) {
            auto& button = content().add(
                createButton({.images = {"button_green_200_50_normal.png", "button_green_200_50_pressed.png",
                                         "button_green_200_50_pressed.png"},
                              .text = Finished{"     " + _T(service->name).text}}));
            button.setName(std::string("login_") + service->bindType);
            button.setPosition({width / 2, y});
            auto& icon = button.make<Sprite>(service->icon);
            icon.setScale(0.6f);
            // The icon sits 80 left of the middle, where the blanks before the name keep the text
            // away from it.
            icon.setPosition(button.size().at(anchor::centre) - Vec2{80, 0});
            // The number is cast as it is, so `login` in the table of services must agree with
            // LoginType.
            button.onClicked([service] { changeAccount(LoginType(service->login)); });
            y -= 65;
        }
        content()
            .add(createLabel({.text = "Mobile_Accsetting_12",
                              .size = QVFont::qv_18,
                              .color = QVColor::ricewhite,
                              .box = {440, 100},
                              .verticalAlign = VerticalAlign::Top}))
            .align(anchor::bottom, {width / 2, 5});
    }
};

// Binds nothing itself: confirming leads to the account page of the settings, and closing leaves
// everything as it was.
class BindAccountPromptView : public QVPanelBase {
private:
    void createBase() override {
        auto& page = add(Layout::load("promptMinFrame.layout"));
        page.align(anchor::centre, size().at(anchor::centre) - Vec2{0, 15});
        page.part<QVButton>("btnClose").onClicked([this] { onClose(); });
        page.part<QVButton>("btnConfirm").onClicked([this] {
            // The name must be the one under which AccountPage registers itself.
            gSceneMgr->getScene().openView(Settings{.page = "account"});
            onClose();
        });
    }
};

// These rows tie each view to the message that opens it. ChangeAccount comes from the account
// page, BindAccountPrompt from BindAcountMgr::checkBindAccountPrompt().
const ViewRow<ChangeAccountView> changeRow{"app.View.setting.ChangeAccountView", ChangeAccount{}};
const ViewRow<BindAccountPromptView> promptRow{"app.VO.BindAccountPrompt", BindAccountPrompt{}};

}  // namespace
