/*
 * Builds the settings page with the player's portrait, name, server and id, and with buttons that
 * bind accounts of other services. The constructor fills in the player once, adds the buttons and
 * listens to gBindAcount. A click signs in with the service, and the account that comes back is
 * bound or unbound there. Its `changed` signal then leads to showBindings(), the one place that
 * draws the state of the bindings.
 */
#include "base/Text.h"
#include "core/Channel.h"
#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "core/player/User.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/Sprite.h"
#include "game/lord/UserLordMgr.h"
#include "game/platform/PlatformMessages.h"
#include "game/platform/SignIn.h"
#include "game/settings/BindAcountMgr.h"
#include "game/settings/SettingsMessages.h"
#include "game/settings/SocialServices.h"
#include "game/settings/views/SettingPages.h"
#include "game/world/WorldMessages.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/widgets/Portraits.h"
#include "ui/widgets/QVButton.h"

namespace {

/// Who the player is, and with which accounts of other services he can come back to his city.
class AccountPage : public Node {
public:
    AccountPage() : page_(add(Layout::load("accountPage.layout"))) {
        setSize(SettingPage::size);
        showPlayer();
        // An edition without services hides the whole part and stops here: no buttons, no
        // listening and no request.
        const bool canBind = !socialServices().empty();
        page_.part("binding").setVisible(canBind);
        if (!canBind) return;

        page_.part<QVButton>("btnChange").onClicked([] {
            gSceneMgr->getScene().openViewEx(ChangeAccount{});
        });
        // Someone who signed in with a service gets no bind buttons, only the one for changing the
        // account.
        if (!signedInWithService())
            for (const SocialService* service : offered()) addButton(*service);
        // Listening starts before the request, so its answer can't be missed. The call at the end
        // draws what is known by now.
        gBindAcount->changed.connect(scope(), [this] { showBindings(); });
        if (!gBindAcount->isKnown()) gBindAcount->requestBindInfo();
        showBindings();
    }

private:
    struct Bind {
        const SocialService* service;
        QVButton* button;
    };

    static bool signedInWithService() { return lastLoginType().value_or(LOGIN_WITH_NONE) != LOGIN_WITH_NONE; }
    // The Quorlan edition has services in the table, so the part stays visible there with its
    // change button, but it offers none for binding.
    static std::vector<const SocialService*> offered() {
        return isChannel(ChannelType::PLATFORM_Quorlan) ? std::vector<const SocialService*>{}
                                                        : socialServices();
    }

    void showPlayer() {
        const Data lord = gUser->getModuleData("lordInfo");
        page_.part("head").add(newHeroImg(lord["img"].text(), lord["head"].text()));
        page_.part<Label>("name").setText(Finished{"NickName: " + gLordMgr->getLordName()});
        page_.part<Label>("server").setText(
            Finished{text::of(_TC("word_theServer"), " ", gUser->getModuleData("actorInfo")["zone"].text())});
        page_.part<Label>("id").setText(Finished{"ID: " + ask(OwnUid{}).value_or(gLordMgr->getLordUid())});
    }

    void addButton(const SocialService& service) {
        // The first button stands at 170 and any later one at 500, so a third would cover the
        // second. Each channel name occurs twice in the table of services.
        const float x = binds_.empty() ? 170.0f : 500.0f;
        auto& button = page_.part("binding").add(createButton({.images = "bind_btn_grey.png",
                                                               .text = Finished{" "},
                                                               .size = QVFont::qv_18,
                                                               .textOffset = {20, 0}}));
        button.setName(std::string("bind_") + service.bindType);
        button.setPosition({x, 210});
        button.make<Sprite>(service.icon).setPosition({30, button.size().height / 2});
        // The reference stays valid, because it leads to a row of the static table and not to a
        // local of the constructor.
        button.onClicked([this, &service] { signIn(service); });
        binds_.push_back({&service, &button});
    }

    /// A second sign-in with a bound account takes the binding away.
    void signIn(const SocialService& service) {
        // The callback holds the service but not the page, so it doesn't matter if the page is
        // closed during the sign-in.
        tell(SignInWithService{service.login, [&service](const ServiceAccount& account) {
                                   const std::string type = service.bindType;
                                   const bool needsToken = type == AccountBindType::GP;
                                   // The token is the proof. If it is empty, the account's id
                                   // takes its place, except for GP: FB without a token sends the
                                   // id, GP without one sends the empty token.
                                   const std::string proof = account.userToken.empty() && !needsToken
                                                                 ? account.id
                                                                 : account.userToken;
                                   if (gBindAcount->haveBindThisPlatform(type))
                                       gBindAcount->unBindAccount(account.id, type, proof);
                                   else
                                       gBindAcount->bindAccount(account.id, type, proof);
                               }});
    }

    void showBindings() {
        // Either way back to the city is enough. While the bindings are unknown, haveBindAccount()
        // is false and the login type alone decides.
        const bool isSafe = signedInWithService() || gBindAcount->haveBindAccount();
        page_.part<Label>("safety").setText(isSafe ? "Mobile_Accsetting_10" : "Mobile_Accsetting_11");
        page_.part<LayoutBox>("state").layOut();
        // Until then the buttons keep the grey image and blank text from addButton(), since
        // neither "bound" nor "unbound" would be certain.
        if (!gBindAcount->isKnown()) return;
        for (const auto& [service, button] : binds_) {
            // A bound service is grey and an unbound one blue, each with its own text key after
            // the service's name.
            const bool isBound = gBindAcount->haveBindThisPlatform(service->bindType);
            button->setImage(PushButton::State::Normal, isBound ? "bind_btn_grey.png" : "bind_btn_blue.png");
            button->setText(Finished{_T(service->name).text +
                                     _T(isBound ? "Mobile_Accsetting_7" : "Mobile_Accsetting_8").text});
        }
    }

    Layout& page_;
    std::vector<Bind> binds_;
};

const SettingPages::Entry page("account", {.row = 6, .title = {"word_AN", "SetUp_tips7"}, .make = [] {
                                               return std::unique_ptr<Node>(std::make_unique<AccountPage>());
                                           }});

}  // namespace
