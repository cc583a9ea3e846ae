/*
 * Runs the life of a mail screen: opening sends the request and remembers the list's entry, an
 * answer copies the read mail out of the command, and each of these draws a whole new page. A page
 * is made in a fixed order, with buttons first, then the frame, then the mail if there is one, so
 * `show()` may change what `showFrame()` has set.
 */
#include "game/mail/views/MailReader.h"

#include "core/messages/SoundMessages.h"
#include "game/mail/HEmailCommand.h"
#include "game/mail/MailMessages.h"
#include "game/world/WorldMessages.h"
#include "net/ProxyManager.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/tips/QVIconTips.h"
#include "ui/widgets/QVButton.h"

#include <utility>

using Locks = MailReaderOptions::Locks;

void MailReaderBase::openMail(const AllSystemMailDataStruct& mail) {
    // Sent before the check, so the mail is requested even when the screen can't be shown yet.
    _GPHP<HEmailProxy>()->requestReadEMail(mail.id, mail.type);
    if (!isReadyToShow()) return;
    entry_ = mail;
    // Otherwise the new entry could be drawn with the mail that was opened before it.
    mail_.reset();
    open();
}

void MailReaderBase::build() {
    setIsCloseInTouchOutView(options_.closesOutside);
    gNotificationCenter->addEventListener<FOCUS_MESH_POS>(contentScope(),
                                                          [this](const auto&) { removeUI(); });
    gNotificationCenter->addEventListener<REFRESH_ALL_MAIL_VIEW>(contentScope(),
                                                                 [this](const auto&) { readNews(); });
    // Without waiting, a mail that the command has already read appears at once; with it only the
    // frame is drawn, as `mail_` is still empty.
    options_.waitsForAnswer ? drawPage() : refershUI();
}

/// A letter is unread again when its answer comes, and a report when it has another load.
void MailReaderBase::readNews() const {
    // `entry_` is a copy from the moment of opening, so the current read mark must come from the
    // command.
    const auto* listed = _GPHC<HEmailCommand>()->find(entry_.type, entry_.id);
    if (listed && !listed->isRead) _GPHP<HEmailProxy>()->requestReadEMail(entry_.id, entry_.type);
}

void MailReaderBase::refershUI() {
    const auto& mails = _GPHC<HEmailCommand>()->readMailData();
    // If the id isn't found, `mail_` keeps its last value and the page is still drawn in full.
    if (const auto found = mails.find(entry_.id); found != mails.end()) mail_ = found->second;
    drawPage();
}

void MailReaderBase::drawPage() {
    if (page_) page_->remove();
    page_ = add(Layout::load(options_.layout));
    bindButtons();
    showFrame();
    if (mail_) show(*mail_);
}

void MailReaderBase::bindButtons() {
    onButton("btnClose", [this] { removeUI(); });
    if (auto* favourite = dynamic_cast<QVButton*>(page_->find("collectBtn"))) {
        // `AtOnce` judges by the entry and greys the button before the answer; `WhenRead` judges
        // by the mail itself, so the button stays enabled until then.
        const bool isSaved = options_.savedLocks == Locks::AtOnce ? entry_.type == MailType::Saved
                             : options_.savedLocks == Locks::WhenRead
                                 ? mail_ && mail_->type == MailType::Saved
                                 : false;
        favourite->setIsEnabled(!isSaved);
        onButton("collectBtn", [this] {
            // Before the answer there is nothing to save, and a tap only sounds.
            if (!mail_) return;
            showTips("collectBtn", "mail_function_177");
            _GPHP<HEmailProxy>()->requestCollectEMail(mail_->mail, mail_->type);
            removeUI();
        });
    }
    if (page_->find("deleBtn"))
        onButton("deleBtn", [this] {
            if (!mail_) return;
            showTips("deleBtn", "Maincity_1_36");
            _GPHP<HEmailProxy>()->requestDeleteEMail({{text::of(mail_->type), {mail_->mail}}});
            removeUI();
        });
}

void MailReaderBase::setText(std::string_view label, const Words& text) const {
    page_->part<Label>(label).setText(text);
}

void MailReaderBase::onButton(std::string_view button, std::function<void()> action) const {
    page_->part<QVButton>(button).onClicked([action = std::move(action)] {
        action();
        _GSN(PLAY_DEFAULT_MUSIC{});
    });
}

void MailReaderBase::showTips(std::string_view button, const char* text) const {
    gTips->show({.data = LabelTips{text}, .obj = page_->part(button), .isButton = true});
}
