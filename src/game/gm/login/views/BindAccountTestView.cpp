#include "game/gm/login/views/BindAccountTestView.h"

#include "core/Edition.h"
#include "engine/Engine.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/TextField.h"
#include "net/http/GameNetwork.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

namespace {

const ScreenRow<Mediator<BindAccountTestView, REMOVE_BIND_ACCOUNT_VIEW>> row{ScreenTable::Common, 77};

struct BindAccount {
    static constexpr auto action = "ClientAction2.MbAccountsBinding";
    std::string account, password, uid;

    Data fields() const {
        return Data::map(
            {{"bind_pw", gEdition->bindPassword}, {"uid_mb", account}, {"pw", password}, {"bind_uid", uid}});
    }
    struct Answer {};
};

}  // namespace

void BindAccountTestView::build() {
    removeBgLayer();
    setIsCloseInTouchOutView(false);
    auto& page = add(Layout::load("bindAccountTestNode.layout"));
    page.align(anchor::centre, engine().screen().at(anchor::centre));
    page.setName("bindTest");
    page.onTap([] {});  // nothing under it can be touched
    page.part<QVButton>("btnClose").onClicked([this] { removeUI(); });
    page.part<QVButton>("btnBind").onClicked([this, &page] { bindAccount(page); });
}

/// The password in the last field is for show: that of the team's settings goes out.
void BindAccountTestView::bindAccount(const Layout& page) {
    if (gEdition->bindToken.empty() || gEdition->bindPassword.empty())
        return showMsg(Finished{"bindToken and bindPassword are not set"});
    gNetwork->setToken(gEdition->bindToken);  // stays until the next login
    const BindAccount request{page.part<TextField>("account").text(), page.part<TextField>("password").text(),
                              page.part<TextField>("uid").text()};
    gNetwork->request(contentScope(), request,
                      [](const Reply<BindAccount>& reply) {
                          if (!reply) showMsg(Words::key(reply.msg));
                      },
                      {.mask = false});
}
