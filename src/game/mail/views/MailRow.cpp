/*
 * Shows one mail as a row and keeps its marks up to date. The constructor fills in the texts once
 * from the mail it is given, but the row keeps only the list and the id. Whatever can change
 * later, such as the read mark, the attachment, the tick, or the mail to open, is looked up in the
 * mail command by these two.
 */
#include "game/mail/views/MailRow.h"

#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/RichText.h"
#include "engine/widgets/CheckBox.h"
#include "game/mail/HEmailCommand.h"
#include "game/mail/MailMessages.h"
#include "game/mail/MailTexts.h"
#include "game/mail/ReadMail.h"
#include "game/mail/views/MailParts.h"
#include "game/redtips/views/RedTipWidgets.h"
#include "net/ProxyManager.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/tips/QVIconTips.h"
#include "ui/widgets/QVButton.h"

namespace {

constexpr int gathering = 8, transport = 9;  // sub-kinds of reports

// The two layouts aren't interchangeable: `showState()` sets the picture of `Sprite_1` for the
// system and report lists only, so both tests must name the same lists.
const char* layoutOf(int list) {
    return list == MailType::System || list == MailType::Report ? "mailxtNode.layout" : "mailwjNode.layout";
}

/// The sign of a report, by its sub-kind.
std::string signOf(int smallType) {
    switch (smallType) {
        case 1:
        case 3:
            return "mail_attack";
        case 2:
            return "mail_hunt";
        case 7:
        case 10:
        case 11:
            return "mail_observation";
        case gathering:
            return "mail_res_collect";
        case transport:
            return "mail_transport";
        default:
            return "mail_system";
    }
}

HEmailCommand& mails() { return *_GPHC<HEmailCommand>(); }

}  // namespace

MailRow::MailRow(int list, const AllSystemMailDataStruct& mail)
    : list_(list), id_(mail.id), page_(add(Layout::load(layoutOf(list)))) {
    setName("mail_" + mail.id);
    setSize(page_.size());
    auto& mark = page_.part("newMark").add(createRedTipLabel());
    mark.align(anchor::centre, {});
    showTexts(mail);
    bindButtons(mail);
    constexpr float tapTolerance = 10;  // a longer way scrolls the list
    onTap([this] { openMail(); }, tapTolerance);

    // Sets the marks for the first time. Later calls come from the two listeners: a read mail
    // concerns just the row with its id, while a change of rewards makes every row look again.
    showState();
    gNotificationCenter->addEventListener<REDTIP_READ_MAIL>(scope(), [this](const REDTIP_READ_MAIL& read) {
        if (read.mailId == id_) showState();
    });
    gNotificationCenter->addEventListener<REFRESH_EMAIL_REWARD_STATE>(scope(),
                                                                      [this](const auto&) { showState(); });
}

void MailRow::showTexts(const AllSystemMailDataStruct& mail) {
    const MailPreview preview = previewOf(list_, mail);
    page_.part<Label>("time").setText(mailTime(mail.time));
    addLine(page_.part("title"), 22, QVColor::artgold).setRuns({{.text = preview.title}});
    addLine(page_.part("theme"), 18, QVColor::ricewhite).setMarkup(preview.theme);
    if (!preview.frame.empty())
        addLine(page_.part("frame"), 16, QVColor::lightbrown).setRuns({{.text = preview.frame}});
}

void MailRow::bindButtons(const AllSystemMailDataStruct& mail) {
    auto& favourite = page_.part<QVButton>("collectBtn");
    // Both kinds must match: a report of sub-kind 8 hides the button in the report list, whereas a
    // player's mail with an 8 keeps it. In the saved list the button is visible but greyed for all
    // mails.
    const bool isDiary =
        mail.type == MailType::Report && (mail.smallType == gathering || mail.smallType == transport);
    favourite.setVisible(list_ == MailType::Saved || !isDiary);
    favourite.setIsEnabled(list_ != MailType::Saved);
    // Type and id are copied, as the mail given to the constructor may not last until the click.
    favourite.onClicked([&favourite, type = mail.type, id = id_] {
        gTips->show({.data = LabelTips{"mail_function_177"}, .obj = favourite, .isButton = true});
        _GPHP<HEmailProxy>()->requestCollectEMail(id, type);
        _GSN(PLAY_DEFAULT_MUSIC{});
    });

    auto& tick = page_.part<CheckBox>("CheckBox");
    tick.changed.connect(scope(), [this](bool isTicked) {
        // The selection lives in the command, not in the box. A tick writes it there, and a change
        // of `selectedNums` reads it back, which is how a selection made elsewhere reaches this
        // row.
        mails().select(list_, id_, isTicked);
        _GSN(PLAY_DEFAULT_MUSIC{});
    });
    mails().getBindData().bind(scope(), "selectedNums", [this, &tick](const auto&, const Data&) {
        tick.setChecked(mails().isSelected(list_, id_));
    });
}

void MailRow::showState() {
    const AllSystemMailDataStruct* mail = mails().find(list_, id_);
    // If the mail has left the list, the row keeps its last look.
    if (!mail) return;
    const bool isNew = mail->isRead == 0;
    page_.part("newMark").setVisible(isNew);
    page_.part("newBg").setVisible(isNew);
    page_.part("iconAnnex").setVisible(list_ == MailType::System && mail->haveAnnex == 1);
    if (list_ != MailType::System && list_ != MailType::Report) return;
    // The sign and the read mark make up the picture's name: an unread report of sub-kind 2 gets
    // `mail_hunt_close.png`, and once read `mail_hunt_open.png`.
    const std::string sign = list_ == MailType::Report ? signOf(mail->smallType) : "mail_system";
    page_.part<Sprite>("Sprite_1").setPicture(sign + (isNew ? "_close.png" : "_open.png"));
}

void MailRow::openMail() const {
    const AllSystemMailDataStruct* listed = mails().find(list_, id_);
    if (!listed) return;
    // A copy, since the next step changes the type and must not alter the command's own record.
    AllSystemMailDataStruct mail = *listed;
    // A saved report is opened with the type `Saved` and `Report` as its `sourceType`. The readers
    // compare the entry's type with `Saved`, for example to grey the favourite button.
    if (list_ == MailType::Saved) mail.sourceType = std::exchange(mail.type, MailType::Saved);
    readMainMail(mail);
    _GSN(PLAY_DEFAULT_MUSIC{});
}
