// The lists of the mail window, one for each of its first four tabs.

#include "engine/layout/Layout.h"
#include "game/mail/HEmailCommand.h"
#include "game/mail/MailMessages.h"
#include "game/mail/views/MailParts.h"
#include "game/mail/views/MailRow.h"
#include "net/ProxyManager.h"
#include "ui/screens/Mediator.h"

#include <memory>
#include <string>
#include <vector>

namespace {

HEmailCommand& mails() { return *_GPHC<HEmailCommand>(); }

/// The list of one `MailType`, with its first rows.
std::unique_ptr<Node> createMailList(int type) {
    auto page = Layout::load("mailListViewNode.layout");
    auto& list = page->part<LongList>("ListView");
    // The ids are copied because rows are made later, as the list grows; each row then looks up
    // its mail afresh, while the number and order of rows stay as they were when the page was
    // built.
    std::vector<std::string> ids;
    for (const AllSystemMailDataStruct& mail : mails().mails(type)) ids.push_back(mail.id);
    const int count = static_cast<int>(ids.size());
    fillByPages(list, count, [type, ids = std::move(ids)](int index) -> std::unique_ptr<Node> {
        // Null when the command no longer finds the id, so a row is never built from a mail that
        // has gone.
        const AllSystemMailDataStruct* mail = mails().find(type, ids[std::size_t(index)]);
        return mail ? std::make_unique<MailRow>(type, *mail) : nullptr;
    });
    page->part("noMail").setVisible(count == 0);
    return page;
}

// `Show` is the notification that opens the screen and `type` the `MailType` it lists; the four
// classes below differ only in these.
template <class Show, int type>
class MailListView : public UiScreen<Show> {
public:
    void refershUI() override {
        this->removeChildren();
        // Comes before `createMailList()`, which takes its ids at once and wouldn't notice a later
        // change.
        mails().leaveOutBlocked();
        this->add(createMailList(type));
    }

private:
    void build() override {
        this->stayBelow();
        refershUI();
        // Stands here and not in `refershUI()`, so that a refresh redraws the saved mails without
        // calling it again.
        if (type == MailType::Saved) mails().onRecvCollectMail();
    }
};

class MailMainView : public MailListView<SHOW_MAILMAINVIEW, MailType::System> {};
class BattleMailView : public MailListView<SHOW_BATTLEMAILVIEW, MailType::Report> {};
class PlayerMailView : public MailListView<SHOW_PLAYERMAILVIEW, MailType::Player> {};
class CollectMailView : public MailListView<SHOW_COLLECTMAILVIEW, MailType::Saved> {};

// Each list has its own notification for removal, but all four share `REFRESH_ALL_MAIL_VIEW`.
const ScreenRow<Mediator<PlayerMailView, REMOVE_PLAYERMAILVIEW, REFRESH_ALL_MAIL_VIEW>> player{
    ScreenTable::Common, 12};
const ScreenRow<Mediator<CollectMailView, REMOVE_COLLECTMAILVIEW, REFRESH_ALL_MAIL_VIEW>> saved{
    ScreenTable::Common, 13};
const ScreenRow<Mediator<MailMainView, REMOVE_MAILMAINVIEW, REFRESH_ALL_MAIL_VIEW>> system{
    ScreenTable::Common, 14};
const ScreenRow<Mediator<BattleMailView, REMOVE_BATTLEMAILVIEW, REFRESH_ALL_MAIL_VIEW>> reports{
    ScreenTable::Common, 20};

}  // namespace
