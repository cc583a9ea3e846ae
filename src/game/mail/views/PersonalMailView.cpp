/*
 * Shows a correspondence as a list of cells, and translates single messages on request. Every
 * message has a key made of the mail's id and its place in time, which serves both as the name of
 * its cell and as the key of its translation. A tap on the translate button sends the text with
 * this key; the answer comes back through the mediator, which hands the key to `showTranslation()`
 * to find the cell again.
 */
#include "core/language/LangManager.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/RichText.h"
#include "engine/widgets/ListView.h"
#include "game/chat/ChatMessages.h"
#include "game/chat/SChatCommand.h"
#include "game/general/HManagerCommand.h"
#include "game/guild/GuildLooks.h"
#include "game/lord/LordMessages.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/profile/ProfileMessages.h"
#include "game/mail/HEmailCommand.h"
#include "game/mail/MailMessages.h"
#include "game/mail/MailTexts.h"
#include "game/mail/SendMailMessages.h"
#include "game/mail/views/MailParts.h"
#include "game/mail/views/MailReader.h"
#include "game/platform/ShieldMgr.h"
#include "net/ProxyManager.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/Portraits.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>
#include <array>
#include <string_view>

namespace {

// Ids of correspondents that have no profile to open; a tap on their portrait does nothing.
constexpr std::array<std::string_view, 4> staff = {"GmBug", "GmComplain", "GmSuggtst", "GmOther"};

void openAuthor(const std::string& uidk) {
    if (uidk == gLordMgr->getLordUidk())
        gLordMgr->openView(LordMain{});
    else if (std::ranges::find(staff, uidk) == staff.end())
        gLordMgr->openView(CheckLord{uidk});
}

/// What the player and somebody else have written each other, the newest first.
class PersonalMailView : public MailReader<SHOW_PERSONALMAILVIEW> {
public:
    PersonalMailView() : MailReader({.layout = "PersonalMailView.layout"}) {}

    /// Does nothing for texts of other screens.
    void showTranslation(const std::string& key) const {
        // The key must have both a finished translation and a cell on this page; if either is
        // missing, nothing changes.
        const auto* translation = _GPSC<SChatCommand>()->getTranslation(key);
        Node* cell = page().find(key);
        if (!translation || !cell) return;
        auto& layout = dynamic_cast<Layout&>(*cell);
        layout.part<Label>("translate").setText("translated_d");
        layout.part<Label>("content").setText(Finished{translation->content});
        fitToText(layout);
        // The translated text may have another height, so the rows have to be placed anew.
        page().part<ListView>("ListView").layOut();
    }

private:
    void showFrame() override {
        // Runs with every drawing of the page, not just on opening, so an answer clears the
        // selection again.
        _GPHC<HEmailCommand>()->cleanSelectedEmails();
        page().part("btnReply").setVisible(entry().type != MailType::Saved);
    }

    void show(const AM_ReadDataStruct& mail) override {
        // From `GM_BUG` upwards the title is looked up as a language key; below that it is shown
        // as it was written.
        const bool isToStaff = mail.smallType >= static_cast<int>(W_E_Type::GM_BUG);
        const std::string& title = entry().msgKey.key;
        addLine(page().part("correspondent"), 24, QVColor::artgold)
            .setRuns({{.text = correspondentOf(entry()).text}});
        addLine(page().part("title"), 18, QVColor::ricewhite)
            .setRuns({{.text = isToStaff ? gLanguage->trygetData(title) : title}});
        setText("time", mailTime(mail.time));
        // The mail is copied into the handler, because `show()` only has a reference to it.
        onButton("btnReply", [this, mail] { _GSN(SHOW_SENDMAILVIEW{.thread = MailThread{entry(), mail}}); });

        // Translations are kept by a message's place from the oldest one, which an answer doesn't change.
        std::vector<MailMessage> messages = mail.content;
        // Stable, so messages of the same date keep their order, and with it their keys, from one
        // drawing to the next.
        std::ranges::stable_sort(messages, {}, &MailMessage::date);
        auto& list = page().part<ListView>("ListView");
        // Counts down so that the newest comes first. Three messages of mail `p1` get the keys
        // `p1_3`, `p1_2` and `p1_1` from the top; a fourth becomes `p1_4` and leaves the others as
        // they are.
        for (std::size_t place = messages.size(); place > 0; --place)
            list.addRow(createMessage(mail, messages[place - 1], text::of(mail.mail, '_', place)));
    }

    std::unique_ptr<Node> createMessage(const AM_ReadDataStruct& mail, const MailMessage& message,
                                        const std::string& key) const {
        auto cell = Layout::load("personalMailCell.layout");
        cell->setName(key);
        // The mail names its two sides once, and each message only its sender. Whoever isn't the
        // mail's sender is shown with the receiver's name.
        const bool isSenders = message.sender == mail.sender;
        cell->part<Label>("name").setText(
            Finished{isSenders ? withGuildTag(mail.sender_gname, mail.sender_name)
                               : withGuildTag(mail.receiver_gname, mail.receiver_name)});
        cell->part<Label>("date").setText(mailTime(message.date));
        // Always the original text: after a redraw a translated message needs another tap, which
        // then finds the stored translation.
        cell->part<Label>("content").setText(Finished{message.content});
        cell->part("portrait").add(newHeroImg(message.img, message.head)).onTap([author = message.sender] {
            openAuthor(author);
        });

        const bool canTranslate = !gShieldMgr->isHideTranslateBtn();
        cell->part("btnTranslate").setVisible(canTranslate);
        cell->part("translate").setVisible(canTranslate);
        cell->part<QVButton>("btnTranslate").onClicked([this, key, text = message.content] {
            // A translation that is already there is shown without asking the server again.
            if (_GPSC<SChatCommand>()->getTranslation(key)) return showTranslation(key);
            _GPHP<HManagerProxy>()->wordTranslate(key, text, gLanguage->getNowLang());
        });
        fitToText(*cell);
        return cell;
    }

    /// The text grows downwards from the top; the cell grows with it.
    static void fitToText(Layout& cell) {
        constexpr float margin = 90, least = 100;
        // A text 40 high makes the cell 130 high; one of 5 would make 95 and is raised to 100.
        const float height = std::max(cell.part("content").size().height + margin, least);
        // The body hangs from the top edge, so its position has to follow the new height.
        cell.part("body").setPosition({0, height});
        cell.setSize({cell.size().width, height});
    }
};

// Adds the answers of the translator to what the usual mediator listens for.
class PersonalMailMediator : public Mediator<PersonalMailView, void, REFRESH_MAIL> {
public:
    using Mediator::Mediator;
    void registerAllNotificationCode() override {
        // Must stay, as the override would otherwise replace the registrations of the base class.
        Mediator::registerAllNotificationCode();
        whileShown<MSG_TRANSLATE>([this](const auto& text) { getView().showTranslation(text.msgId); });
    }
};

const ScreenRow<PersonalMailMediator> row{ScreenTable::Common,
                                          30,
                                          {{.type = MailType::Player,
                                            .smallType = int(W_E_Type::Personal),
                                            .id = "p1",
                                            .msnKey = {"Ysolde"},
                                            .msgKey = {"An invitation"}}}};

}  // namespace
