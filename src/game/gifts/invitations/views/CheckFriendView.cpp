/*
 * Fetches the friends who used the player's code and fills a list with them once the answer has
 * come. A row shows either the mail button or the mark that a mail was sent, and switches from one
 * to the other when the request succeeds.
 */
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/ListView.h"
#include "game/gifts/invitations/InvitationMessages.h"
#include "game/gifts/newserver/newServerActivityMgr.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

using Friend = std::pair<std::string, InvitedFriend>;

/// The friends who have joined by the player's code. Each can be sent an encouraging mail.
class CheckFriendView : public QVCommonFrame {
public:
    CheckFriendView() : QVCommonFrame({.title = "Invitation_tips13", .style = FRAME_STYLE::eMid}) {}

private:
    void createBase() override {
        auto& list = content().add(Layout::load("checkFriend.layout")).part<ListView>("list");
        gNewServerActivityMgr->invitations.getCheckFriend(
            {scope(), [&list](const InvitedFriends& friends) { fill(list, friends); }});
    }

    static void fill(ListView& list, const InvitedFriends& friends) {
        // Copied into a vector, because the sort needs to reorder the entries.
        std::vector<Friend> sorted(friends.f_arr.begin(), friends.f_arr.end());
        // The negated level puts high levels first, and equal levels go by name: level 30 "Ann",
        // level 30 "Bob", level 12 "Al".
        std::ranges::sort(sorted, {},
                          [](const Friend& one) { return std::pair(-one.second.lv, one.second.name); });
        for (const auto& [uid, one] : sorted) list.addRow(createRow(uid, one));
        list.scrollToTop();
    }

    static std::unique_ptr<Node> createRow(const std::string& uid, const InvitedFriend& one) {
        auto row = Layout::load("checkFriendRow.layout");
        row->setName("friend_" + uid);
        row->part<Label>("name").setText(Finished{one.name});
        row->part<Label>("level").setText(Finished{text::of(_T("Lv_tips"), " ", one.lv)});
        row->part<Label>("server").setText(Finished{"S" + one.s_id});
        // Captures the layout itself and not the local pointer, so it still works after the row
        // has moved into the list.
        const auto show = [&page = *row](bool canMail) {
            page.part("btnMail").setVisible(canMail);
            page.part("sent").setVisible(!canMail);
        };
        show(one.send_mail);
        row->part<QVButton>("btnMail").onClicked([&page = *row, uid, show] {
            // Bound to the row's own scope, since the answer changes parts of that row.
            gNewServerActivityMgr->invitations.sendFriEmail(uid, {page.scope(), [show] { show(false); }});
        });
        return row;
    }
};

const ViewRow<CheckFriendView> row{"app.newServerActivity.view.CheckFriendView", CheckFriends{}};

}  // namespace
