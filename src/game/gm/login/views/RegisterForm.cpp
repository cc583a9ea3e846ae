#include "game/gm/login/views/RegisterForm.h"

#include "base/Files.h"
#include "base/Text.h"
#include "core/Edition.h"
#include "engine/Engine.h"
#include "engine/device/Phone.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/TextField.h"
#include "game/gm/login/RandomAccount.h"
#include "game/login/LoginMgr.h"
#include "ui/prompts/Prompts.h"
#include "ui/widgets/QVButton.h"

namespace {

/// In the folder that the program was started in, for whoever forgets the names.
void noteAccount(const std::string& machine, const std::string& account) {
    if (engine().machine().phone.system() != "windows") return;
    files::append("userName.txt", text::of(machine, "\n", account, "\n\n"));
}

}  // namespace

std::unique_ptr<Layout> createRegisterForm(std::function<bool(const std::string& machine)> pointAt) {
    auto form = Layout::load("loginRegisterForm.layout");
    const auto field = [&form = *form](const char* name) -> TextField& { return form.part<TextField>(name); };

    form->part<QVButton>("btnRandom").onClicked([field] {
        const std::string account = randomAccount();
        field("name").setText(account);
        field("account").setText(account);
        field("password").setText(gEdition->debugPassword);
        field("again").setText(gEdition->debugPassword);
    });
    form->part<QVButton>("btnSubmit").onClicked([field, pointAt = std::move(pointAt)] {
        constexpr std::size_t shortest = 6;
        const std::string name = field("name").text(), account = field("account").text();
        const std::string password = field("password").text(), machine = field("server").text();
        if (name.empty() || !LoginMgr::isMatchEmail(account)) return;
        if (password.empty() || field("again").text() != password) return;
        if (text::length(password) < shortest)
            return showMsg(Finished{"the length of the password must be more than 6"});
        if (!pointAt(machine)) return;
        gLoginMgr->setDefaultData({account, password, machine});
        noteAccount(machine, account);
        gLoginMgr->registerAccount({.uid = account, .name = name, .password = password});
    });
    return form;
}
