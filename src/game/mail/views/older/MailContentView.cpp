/*
 * Shows one mail, conversation or new letter on a page that is built anew with each change of
 * State. mail_ says which mail or friend is meant, while the contents are fetched from gMailMgr by
 * its id whenever refresh runs. The manager's changed signal therefore brings in new messages and
 * reward states without a rebuild. A new letter starts in Choosing and passes to Writing when a
 * friend is tapped. mail_ has to be set before build, because build and the methods it calls read
 * it.
 */
#include "game/mail/views/older/MailContentView.h"

#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/RichText.h"
#include "engine/widgets/ListView.h"
#include "engine/widgets/TextField.h"
#include "game/lord/UserLordMgr.h"
#include "game/mail/MailTexts.h"
#include "game/mail/older/MailMgr.h"
#include "game/mail/views/MailParts.h"
#include "game/mail/views/older/OlderMailParts.h"
#include "ui/prompts/Prompts.h"
#include "ui/rewards/RewardIcons.h"
#include "ui/widgets/Portraits.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

MailContentView::MailContentView() {
    // The signal may come before a page has been built; refresh returns early in that case.
    gMailMgr->changed.connect(scope(), [this] { refresh(); });
}

void MailContentView::openMail(const OlderMail& mail) {
    // Opening the mail that is already shown keeps the page, and with it a reply that is half
    // typed. The id alone does not decide it: in Writing mail_ carries the id of a friend, and a
    // letter is no opened mail.
    if (mail.id == mail_.id && state_ == State::Reading) return;
    mail_ = mail;
    build(State::Reading);
    // Comes after build, so that a change which the manager reports from here on meets the new
    // page and the new mail_.
    gMailMgr->readMail(mail_);
}

void MailContentView::compose() {
    if (page_ && state_ != State::Reading) return;
    mail_ = {};
    build(State::Choosing);
}

void MailContentView::build(State state) {
    // Set before anything else, since bindReply and refresh read it further down. The old page
    // goes as a whole, along with the text in its field and its list rows.
    state_ = state;
    if (page_) page_->remove();
    page_ = add(Layout::load("olderMailContent.layout"));
    page_->part<QVButton>("btnClose").onClicked([this] { closed(); });
    // A mail that is no conversation shows "readOnly" while it is read. A conversation shows
    // "reply", and so does a new letter, in Choosing as well as in Writing. "recipient" with its
    // search field and list is there for a new letter only.
    const bool isReading = state == State::Reading, isReply = !isReading || mail_.isConversation();
    page_->part("readOnly").setVisible(!isReply);
    page_->part("reply").setVisible(isReply);
    page_->part("recipient").setVisible(!isReading);
    page_->part("reply.btnDelete").setVisible(isReading);
    if (isReply) bindReply();
    // Each of the two parts has its own delete button in the layout. Both are bound, whichever
    // part is visible.
    for (const char* button : {"reply.btnDelete", "readOnly.btnDelete"})
        page_->part<QVButton>(button).onClicked([this] { deleteMail(); });
    page_->part<QVButton>("readOnly.btnTake").onClicked([this] { takeReward(); });
    page_->part<QVButton>("btnSearch").onClicked([this] { showFriends(); });
    page_->part<Label>("to").setText(Finished{text::of(_TC("mail_addressee"), " ", mail_.fname)});
    // Fills the page at once with what the manager already has; later changes come through the
    // signal.
    refresh();
}

/// Before a friend is chosen nothing can be typed.
void MailContentView::bindReply() {
    const Finished invitation{_T("guild_enter").text + "..."};
    auto& place = page_->part("reply.inputPlace");
    auto& input = place.make<TextField>(
        TextFieldOptions{.size = place.size(),
                         .image = "new_scale9_edit_box_bg_1.png",
                         .placeholder = state_ == State::Choosing ? Words("mail_tips5") : Words(invitation),
                         .color = QVColor::ricewhite});
    // By this name the send button finds the field again as "reply.input".
    input.setName("input");
    input.align(anchor::centre, place.size().at(anchor::centre));
    auto& send = page_->part<QVButton>("reply.btnSend");
    input.setTouchable(state_ != State::Choosing);
    send.setIsEnabled(state_ != State::Choosing);
    // The text is read at the moment of the tap. It is cleared only in the callback, so what was
    // typed stays in the field until writeMail calls back.
    send.onClicked([this] {
        gMailMgr->writeMail(mail_, page_->part<TextField>("reply.input").text(),
                            {scope(), [this] { page_->part<TextField>("reply.input").setText(""); }});
    });
}

void MailContentView::refresh() {
    // While a friend is being chosen, "recipient.ListView" holds the friends that were found. A
    // change of the mails must not replace them.
    if (!page_ || state_ == State::Choosing) return;
    // May be null. A conversation then shows an empty list, while a mail of the game leaves its
    // page as build made it, until a later change brings the record.
    const OlderMail* mail = gMailMgr->opened(mail_.id);
    if (state_ == State::Writing || mail_.isConversation())
        showMessages(mail ? mail->con : std::vector<OlderMessage>());
    else if (mail)
        showReadOnly(*mail);
}

// --- Mails of the game

void MailContentView::showReadOnly(const OlderMail& mail) {
    // Runs again with every change on the same page, so portrait and rows are removed first;
    // otherwise they would pile up. Portrait, name and subject come from mail_, but date, text and
    // reward come from the record that the manager has opened.
    Node& portrait = page_->part("readOnly.portrait");
    portrait.removeChildren();
    portrait.add(createPortrait(mail_));
    page_->part<Label>("readOnly.kind").setText(nameOf(mail_));
    page_->part<Label>("readOnly.subject")
        .setText(Finished{gLanguage->trygetData(mail_.preview, mail_.arr_pre)});
    page_->part<Label>("readOnly.date").setText(mailTime(mail.date));

    auto& list = page_->part<ListView>("readOnly.ListView");
    list.removeRows();
    auto body = std::make_unique<Node>();
    // The width is set before the text is added, the height only when the text's own height is
    // known. The text is aligned last, because its place depends on the final size of the body.
    body->setSize({list.size().width, 0});
    auto& text = addMarkup(*body, mailMarkup({mail.content, mail.arr_con}), 20, QVColor::ricewhite);
    body->setSize({list.size().width, text.size().height});
    text.align(anchor::leftTop, body->size().at(anchor::leftTop));
    list.addRow(std::move(body));
    if (mail.reward) addItemRows(list, *mail.reward);

    auto& take = page_->part<QVButton>("readOnly.btnTake");
    // A value of 1 means that the reward still waits. With any other value the button is disabled
    // and shows "word_aReceive".
    const bool waits = mail.reward_fn == 1;
    take.setIsEnabled(waits);
    take.setText(waits ? "word_obtain" : "word_aReceive");
}

void MailContentView::takeReward() {
    constexpr float lock = 1;  // second
    auto& button = page_->part<QVButton>("readOnly.btnTake");
    // Refuses touches for a second, so that a quick second tap does not ask for the same reward
    // twice. Touch is locked rather than isEnabled, which showReadOnly sets from the state of the
    // reward.
    button.setTouchable(false);
    button.after(lock, [&button] { button.setTouchable(true); });
    gMailMgr->getMailReward(mail_, {scope(), [this] { rewardTaken(); }});
}

void MailContentView::deleteMail() {
    gMailMgr->delMail(mail_.type, {mail_.id}, {scope(), [this] { deleted(); }});
}

// --- Conversations

void MailContentView::showMessages(std::vector<OlderMessage> messages) {
    // A new letter shows its messages in the list that held the friends before, since that is the
    // part build makes visible beside the reply field. The messages are taken by value because
    // they are sorted here.
    auto& list = page_->part<ListView>(state_ == State::Writing ? "recipient.ListView" : "reply.ListView");
    list.removeRows();
    // Oldest first; messages of the same date keep the order in which they came.
    std::ranges::stable_sort(messages, {}, &OlderMessage::date);
    for (const OlderMessage& message : messages) list.addRow(createMessage(message));
    if (!list.isAtBottom()) list.setOffset({});
}

std::unique_ptr<Node> MailContentView::createMessage(const OlderMessage& message) const {
    // The sender decides name, colour and portrait: the player's own id, the fixed sender "GM", or
    // else the other side, whose name and head come from mail_ and not from the message.
    const bool isOwn = message.sender == gLordMgr->getLordUid(), isStaffs = message.sender == "GM";
    auto cell = Layout::load("olderMessage.layout");
    auto& name = cell->part<Label>("name");
    name.setText(Finished{isOwn ? gLordMgr->getLordName() : isStaffs ? "GM" : mail_.fname});
    name.setColor(isOwn ? QVColor::grassgreen : QVColor::artgold);
    Node& portrait = cell->part("portrait");
    if (isOwn)
        portrait.make<Sprite>(gLordMgr->getLordIcon());
    else if (isStaffs)
        portrait.make<Sprite>("GM_img.png");
    else
        portrait.add(newHeroImg(mail_.fimg, mail_.fhead));
    cell->part<Label>("time").setText(Finished{changeTimeFormat(gMailMgr->serverTime() - message.date)});
    auto& text = cell->part<Label>("text");
    // Messages of the staff are looked up as language keys. What players wrote is shown as it
    // stands.
    text.setText(Finished{isStaffs ? gLanguage->trygetData(message.content) : message.content});

    constexpr float margin = 74, least = 100;
    // Text with a height of 20 would give 94 and is raised to 100; a height of 60 gives 134.
    const float height = std::max(text.size().height + margin, least);
    cell->part("body").setPosition({0, height});
    cell->setSize({cell->size().width, height});
    return cell;
}

// --- New letters

void MailContentView::showFriends() {
    auto& list = page_->part<ListView>("recipient.ListView");
    list.removeRows();
    // The rows are already gone at this point, so a search without a result leaves an empty list
    // and the hint.
    const auto friends = gMailMgr->findFriends(page_->part<TextField>("search").text());
    if (friends.empty()) return showMsg("search_tips3");
    for (const MailFriend& lord : friends) {
        auto row = Layout::load("olderFriend.layout");
        row->setName("friend_" + lord.id);
        row->part("portrait").add(newHeroImg(lord.fimg, lord.head));
        row->part<Label>("name").setText(Finished{lord.fname});
        // Keeps a copy of the friend, as the list of results ends with this method. The friend's
        // id becomes both id and key of the new mail_, and refresh looks up earlier messages under
        // that id.
        row->onTap([this, lord] {
            mail_ = {.id = lord.id,
                     .key = lord.id,
                     .type = lord.type,
                     .fname = lord.fname,
                     .fimg = lord.fimg,
                     .fhead = lord.head,
                     .w = lord.w};
            build(State::Writing);
        });
        list.addRow(std::move(row));
    }
    list.scrollToTop();
}
