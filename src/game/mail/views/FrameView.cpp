/*
 * Runs the mail window, whose tabs are described by the table tabs. Pages are opened and removed
 * by messages, and tab_ tells which entry of the table is current. showTab() is the one way to
 * change it, used by build(), the tab buttons and refershUI(). Marks are kept by HEmailCommand,
 * not here; the window follows its selectedNums to show or hide the buttons for marked mails. A
 * rising unread count makes the window ask for the mails again.
 */
#include "game/mail/views/FrameView.h"

#include "core/language/LangManager.h"
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "game/mail/HEmailCommand.h"
#include "game/redtips/RedTips.h"
#include "game/redtips/views/RedTipWidgets.h"
#include "game/world/WorldMessages.h"
#include "net/ProxyManager.h"
#include "ui/screens/Mediator.h"
#include "ui/tips/QVIconTips.h"
#include "ui/widgets/QVButton.h"

#include <iterator>
#include <memory>
#include <utility>

namespace {

class FrameMediator : public Mediator<FrameView, void, REFRESH_FRAMEVIEW> {
public:
    using Mediator::Mediator;
    // The base call keeps the mediator's usual registrations; the one added here takes the marks
    // away when the message arrives.
    void registerAllNotificationCode() override {
        Mediator::registerAllNotificationCode();
        whileShown<REFRESH_EMAIL_ALL_SELECTED_STATE>([this](const auto&) { getView().startSelection(); });
    }
};

const ScreenRow<FrameMediator> row{ScreenTable::Common, 15};

// Stands for a tab that has no mails to mark. showTab() hides allBtn for it, and toggleAll() never
// selects there.
constexpr int noMails = -1;

// One row of the table below. A null unread means that the tab has no count: it gets no badge and
// is passed over by tabToOpen(). The functions are plain pointers, which lets the table be
// constexpr.
struct Tab {
    const char* button;
    const char* title;
    int mails;
    RedTip MailTips::*unread;
    void (*show)();
    void (*remove)();
};

template <class Code>
void send() {
    _GSN(Code{});
}

constexpr Tab tabs[] = {
    {"systemBtn", "Maincity_1_23", MailType::System, &MailTips::systemNums, send<SHOW_MAILMAINVIEW>,
     send<REMOVE_MAILMAINVIEW>},
    {"reportBtn", "Maincity_1_24", MailType::Report, &MailTips::battleNums, send<SHOW_BATTLEMAILVIEW>,
     send<REMOVE_BATTLEMAILVIEW>},
    {"msgBtn", "Maincity_1_25", MailType::Player, &MailTips::personNums, send<SHOW_PLAYERMAILVIEW>,
     send<REMOVE_PLAYERMAILVIEW>},
    {"starBtn", "Maincity_1_26", MailType::Saved, nullptr, send<SHOW_COLLECTMAILVIEW>,
     send<REMOVE_COLLECTMAILVIEW>},
    {"gMBtn", "Maincity_1_27", noMails, nullptr, send<SHOW_GMVIEW>, send<REMOVE_GMVIEW>},
};

/// The first with something unread, else the first of all.
int tabToOpen() {
    // The index is the distance of the element from the start of the table, so the loop must run
    // by reference. With no unread system mails and 3 unread reports the result is 1.
    for (const Tab& tab : tabs)
        if (tab.unread && (gRedTips->mail.*tab.unread).get() > 0) return static_cast<int>(&tab - tabs);
    return 0;
}

HEmailCommand& mails() { return *_GPHC<HEmailCommand>(); }

}  // namespace

void FrameView::build() {
    setIsCloseInTouchOutView(false);
    page_ = &add(Layout::load("mailMainNode.layout"));
    // A place in a mail leads to the map, which lies behind.
    gNotificationCenter->addEventListener<FOCUS_MESH_POS>(contentScope(),
                                                          [this](const auto&) { removeUI(); });
    // Set before the buttons are bound, because their handlers and the binding of selectedNums
    // read tabs[tab_].
    tab_ = tabToOpen();
    bindButtons();
    addBadges();
    _GPHP<HEmailProxy>()->requestGetAllEMail();
    showTab(tab_);
}

void FrameView::bindButtons() {
    page_->part<QVButton>("btnClose").onClicked([this] { closeByButton(); });
    for (int tab = 0; tab < int(std::size(tabs)); ++tab)
        page_->part<QVButton>(tabs[tab].button).onClicked([this, tab] {
            _GSN(PLAY_DEFAULT_MUSIC{});
            showTab(tab);
        });
    onButton("allBtn", Finished{_T("Maincity_1_38").text + "/" + _T("Maincity_1_39").text},
             [this] { toggleAll(); });
    onButton("allReadBtn", "Maincity_1_41", [this] { mails().markSelectedRead(tabs[tab_].mails); });
    onButton("deleBtn", "Maincity_1_42", [this] { mails().deleteSelected(tabs[tab_].mails); });
    // OfAnswer leaves out the click sound in onButton(). No mail type is passed, as the button is
    // visible just on the system tab.
    onButton(
        "rewardBtn", "Maincity_1_40", [] { mails().takeSelectedRewards(); }, Sound::OfAnswer);
    // Runs on changes of the number of marked mails. It reads tab_ at that moment, which is why
    // showTab() sets the new tab before it clears the marks.
    mails().getBindData().bind(contentScope(), "selectedNums", [this](const auto&, const Data& count) {
        const bool hasMarked = count.whole() > 0;
        if (!hasMarked) nextSelects_ = true;  // also after a deletion, and in an empty list
        page_->part("allReadBtn").setVisible(hasMarked);
        page_->part("deleBtn").setVisible(hasMarked);
        page_->part("rewardBtn").setVisible(hasMarked && tabs[tab_].mails == MailType::System);
    });
}

void FrameView::addBadges() {
    for (const Tab& tab : tabs) {
        if (!tab.unread) continue;
        RedTip& unread = gRedTips->mail.*tab.unread;
        const Node& badge = addBadge(page_->part(tab.button), {0.1f, 0.9f}, {&unread});
        // The last count lives behind a shared pointer because the callback is const and could not
        // change a plain captured number.
        const auto known = std::make_shared<int>(unread.get());
        unread.bind(badge.scope(), [known](int count) {
            // Stores the new count and compares it with the former one. From 3 to 5 the mails are
            // requested; from 5 to 2 the count is just remembered, so that a later 3 counts as new
            // again.
            const bool hasNew = count > std::exchange(*known, count);
            if (hasNew) _GPHP<HEmailProxy>()->requestGetAllEMail();
        });
    }
}

// The order matters: the old page is removed while tab_ still names it, and the new one is shown
// last, when the marks of the former tab are gone. Called with the current tab, it closes the page
// and opens it afresh. The button of the current tab is disabled, so it cannot be tapped again.
void FrameView::showTab(int tab) {
    tabs[tab_].remove();
    tab_ = tab;
    for (const Tab& other : tabs) page_->part<QVButton>(other.button).setIsEnabled(&other != &tabs[tab]);
    page_->part<Label>("labelTitle").setText(tabs[tab].title);
    page_->part("allBtn").setVisible(tabs[tab].mails != noMails);
    startSelection();
    tabs[tab].show();
}

void FrameView::startSelection() { mails().cleanSelectedEmails(); }

void FrameView::refershUI() { showTab(tab_); }

void FrameView::toggleAll() {
    // A first tap marks the mails and sets nextSelects_ to false, so the next tap clears them and
    // sets it back to true. On a tab without mails it clears every time.
    const bool selects = nextSelects_ && tabs[tab_].mails != noMails;
    nextSelects_ = !selects;
    selects ? mails().selectAll(tabs[tab_].mails) : mails().cleanSelectedEmails();
}

// The page is a separate screen and would stay open without this message.
void FrameView::removeUI() {
    tabs[tab_].remove();
    UiBaseNode::removeUI();
}

// The tip is shown before act() runs. The sound is played here unless the caller has chosen
// OfAnswer.
void FrameView::onButton(const char* name, const Words& tip, std::function<void()> act, Sound sound) {
    auto& button = page_->part<QVButton>(name);
    button.onClicked([&button, tip, act = std::move(act), sound] {
        if (sound == Sound::Click) _GSN(PLAY_DEFAULT_MUSIC{});
        gTips->show({.data = LabelTips{tip}, .obj = button, .isButton = true});
        act();
    });
}
