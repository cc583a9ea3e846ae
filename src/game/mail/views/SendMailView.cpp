/*
 * Fills a form from a draft and sends it. The draft, made from the opening options and the
 * player's own id, decides the recipient, the first title and whether the title may be changed; on
 * sending, just title and content are taken from the fields.
 */
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/TextField.h"
#include "game/lord/UserLordMgr.h"
#include "game/mail/HEmailCommand.h"
#include "game/mail/MailDraft.h"
#include "net/ProxyManager.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

namespace {

/// The player writes a mail, or answers one.
class SendMailView : public UiScreen<SHOW_SENDMAILVIEW> {
    void build() override {
        // A stray tap would otherwise close the screen, and the text typed so far exists only in
        // its fields.
        setIsCloseInTouchOutView(false);
        page_ = &add(Layout::load("sendMailNode.layout"));
        draft_ = draftFor(options(), gLordMgr->getLordUidk());
        auto& title = page_->part<TextField>("titleInput");
        page_->part<Label>("recipient").setText(Finished{draft_.recipient});
        title.setText(draft_.mail.title);
        title.setTouchable(draft_.canEditTitle);
        page_->part<QVButton>("btnSend").onClicked([this] { send(); });
        page_->part<QVButton>("btnClose").onClicked([this] { closeByButton(); });
    }

    /// The screen closes once the server has taken the mail.
    void send() {
        _GSN(PLAY_DEFAULT_MUSIC{});
        draft_.mail.title = page_->part<TextField>("titleInput").text();
        draft_.mail.content = page_->part<TextField>("contentInput").text();
        // Nothing is cleared here, so the text stays in place and can be sent again.
        _GPHP<HEmailProxy>()->requestWriteEMail(draft_.mail);
    }

    Layout* page_ = nullptr;
    MailDraft draft_;
};

const ScreenRow<Mediator<SendMailView, REMOVE_SENDMAILVIEW>> row{
    ScreenTable::Common, 19, {.uid = "u2", .name = "Ysolde"}};

}  // namespace
