/*
 * Opens a dialog that asks the activity manager for the number of strangers and builds its page
 * from the answer. The kind in the message picks a row of share_FB, which gives the title, the
 * text and the button's caption. The button hands over to the platform's invitation.
 */
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "game/activity/ActivityMgr.h"
#include "game/gifts/invitations/InvitationMessages.h"
#include "game/gifts/invitations/ShareTable.h"
#include "game/platform/Platform.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

/// Invites friends of the social network. Those who don't play yet appear as so many plain portraits.
class ShareView : public QVCommonFrame {
public:
    explicit ShareView(const InviteToGame& wanted)
        : QVCommonFrame({.title = Words::key(share_FB[wanted.kind].title), .style = FRAME_STYLE::eMin}),
          words_(share_FB[wanted.kind]) {}

private:
    void createBase() override {
        gActivityMgr->friends.getFriend({scope(), [this](std::optional<int> strangers) { show(strangers); }});
    }

    void show(std::optional<int> strangers) {
        constexpr int most = 5;
        Layout& page = content().add(Layout::load("share.layout"));
        page.part<Label>("words").setText(Words::key(words_.content));
        auto& row = page.part<LayoutBox>("friends");
        // Without a number one portrait is shown; otherwise at most five, so 12 strangers give 5
        // portraits and 0 give none.
        for (int i = 0; i < std::min(strangers.value_or(1), most); ++i)
            row.add(Layout::load("shareFriend.layout"));
        row.layOut();
        auto& button = page.part<QVButton>("btnInvite");
        button.setText(Words::key(words_.btn_key));
        button.onClicked([] { gPlatform->invateFriend(0, Data::map()); });
    }

    // Kept for show, which runs after the constructor and no longer has the message.
    const ShareRow words_;
};

const ViewRow<ShareView> row{"app.View.Camelot.ShareView", InviteToGame{4}};

}  // namespace
