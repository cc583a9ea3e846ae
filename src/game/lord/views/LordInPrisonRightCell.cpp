/*
 * Shows the captor from the jail record and offers a mail to him or a reward on him. The page is
 * filled through its binding to "refershUIIndex", for which refresh() rewrites all the parts.
 * Without a record the display stays as it is and the buttons do nothing.
 */
#include "game/lord/views/LordInPrisonRightCell.h"

#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "game/cityfunctions/prison/PrisonViewMessages.h"
#include "game/guild/GuildLooks.h"
#include "game/lord/HLordCommand.h"
#include "game/mail/SendMailMessages.h"
#include "net/ProxyManager.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/Portraits.h"
#include "ui/widgets/QVButton.h"

namespace {

const std::optional<LordJailDataStruct>& jail() { return _GPHC<HLordCommand>()->getJailData(); }

}  // namespace

LordInPrisonRightCell::LordInPrisonRightCell() : page_(add(Layout::load("prisonLordRightNode.layout"))) {
    setName("prisonRight");
    // The record is read at the tap, not when the button is set up, so the mail goes to the captor
    // of that moment.
    page_.part<QVButton>("btnMail").onClicked([] {
        if (jail())
            _GSN(SHOW_SENDMAILVIEW{.type = W_E_Type::Personal, .uid = jail()->uid, .name = jail()->name});
    });
    page_.part<QVButton>("btnReward").onClicked([] {
        if (jail()) _GSN(SHOW_PERSION_SET_REWARD_VIEW{*jail()});
    });
    _GPHC<HLordCommand>()->getBindData().bind(scope(), "refershUIIndex",
                                              [this](const auto&, const Data&) { refresh(); });
}

void LordInPrisonRightCell::refresh() {
    if (!jail()) return;
    const LordJailDataStruct& captor = *jail();
    page_.part<Label>("captor").setText(Finished{withGuildTag(captor.guildShortName, captor.name)});
    page_.part<Label>("position")
        .setText(Finished{text::of("K:", captor.kingdom, " X:", captor.x, " Y:", captor.y)});
    page_.part<Label>("reward").setText(captor.reward > 0 ? Finished{text::of(captor.reward)}
                                                          : _T("mail_function_348"));
    Node& portrait = page_.part("portrait");
    // refresh() can run many times on one page; without this the portraits would pile up.
    portrait.removeChildren();
    portrait.add(newHeroImg(captor.img, captor.head));
}
