/*
 * Lists the kinds of mails, unfolds one of them and slides a MailContentView in beside the list. A
 * tap changes fields such as unfolded_, isEditing_ and ticked_ and then calls refresh, which
 * builds the list anew from them and from gMailMgr; a row keeps no state of its own. The pane
 * reports back through signals: after a deletion or a taken reward, openNext looks for the next
 * mail in lastUnfolded_. The highlighted row follows selectedKey, which lies in gMailMgr and is
 * shared with it.
 */
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/CheckBox.h"
#include "engine/widgets/ListView.h"
#include "game/mail/older/MailMgr.h"
#include "game/mail/older/OlderMailMessages.h"
#include "game/mail/views/older/MailContentView.h"
#include "game/mail/views/older/OlderMailParts.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>
#include <set>

namespace {

using Kind = OlderMailKind;

// One foldable line of the list. name becomes the name of its row, text is a language key, and
// kind is both what gMailMgr is asked for and what unfolded_ is compared with.
struct Entry {
    const char* name;
    const char* icon;
    const char* text;
    int kind;         ///< below 0: the player writes
    int visibleRows;  ///< of its mails
};
// The two must differ. If none were also -1, the entry for writing would count as unfolded
// whenever nothing is, and its mails would be asked for.
constexpr int toWrite = -1, none = -2;
constexpr Entry ofPlayers[] = {{"message", "mail_msg.png", "word_information", Kind::Mail, 3},
                               {"group", "mail_group.png", "word_guild", Kind::Group, 3},
                               {"writeMail", "mail_write.png", "word_writeE", toWrite, 0}};
constexpr Entry ofTheGame[] = {{"gm_message", "GM.png", "word_problemFeedback", Kind::GM, 4},
                               {"activity", "mail_activity.png", "word_activity", Kind::Activity, 3},
                               {"system", "mail_system.png", "word_system", Kind::System, 3}};

/// The kinds of mails, of which one at a time is unfolded. What the player opens stands beside them.
class OlderMailMainView : public QVPanelBase {
public:
    // The base class does not close on taps outside; the handler on "outside" in createBase does
    // so under a condition of its own.
    OlderMailMainView() : QVPanelBase({.closesOutside = false}) {}

private:
    void createBase() override {
        page_ = &add(Layout::load("olderMailMain.layout"));
        page_->part<QVButton>("btnClose").onClicked([this] { onClose(); });
        // With the pane open a tap outside does nothing, so a mail or a begun letter is not lost
        // by a stray touch.
        page_->part("outside").onTap([this] {
            if (!pane_) onClose();
        });
        // Both signals are connected before load, so that nothing it reports is missed. The
        // refresh afterwards shows what the manager already has.
        gMailMgr->listed.connect(scope(), [this](int count) { checkMailNum(count); });
        gMailMgr->changed.connect(scope(), [this] { refresh(); });
        gMailMgr->load();
        refresh();
    }

    /// The total never falls as long as the window is open.
    void checkMailNum(int count) {
        constexpr int nearlyFull = 190;
        // Counts of several listings add up: 120 and then 70 make 190, which is enough for the
        // warning. While its box stands, warning_ keeps a second one from opening.
        total_ += count;
        if (total_ < nearlyFull || warning_) return;
        warning_ = createMsgBox(scope(), {.text = "email_tips1"},
                                [](const MsgBoxAnswer& answer) { answer.close(); });
    }

    // --- The kinds

    void refresh() {
        auto& list = page_->part<ListView>("kinds");
        list.removeRows();
        // addEntry sets it again only if the unfolded kind has mails, so an old value must not
        // remain.
        unfoldedRow_ = 0;
        for (const Entry& entry : ofPlayers) addEntry(list, entry);
        list.addRow(Layout::load("olderMailHeading.layout"));
        for (const Entry& entry : ofTheGame) addEntry(list, entry);
        list.scrollToTop();
        // scrollTo only moves on from where the list stands, so the list has to be at the top
        // first.
        if (unfoldedRow_ > 0) scrollTo(list, list.row(unfoldedRow_));
    }

    void addEntry(ListView& list, const Entry& entry) {
        const bool isUnfolded = unfolded_ == entry.kind;
        // A kind without mails can be unfolded too. Its arrow then stays visible and turned by 90
        // degrees, but no list follows and there is nothing to edit.
        const bool hasMails = isUnfolded && !gMailMgr->inOrder(entry.kind).empty();
        auto row = Layout::load("olderMailEntry.layout");
        row->setName(entry.name);
        row->part<Sprite>("icon").setPicture(entry.icon);
        row->part<Label>("text").setText(entry.text);
        row->part("arrow").setRotation(isUnfolded ? 90 : 0);
        row->part("arrow").setVisible(!hasMails);
        row->part("btnSelect").setVisible(hasMails);
        row->part("btnDelete").setVisible(hasMails && isEditing_);
        row->part("selectAll").setVisible(hasMails && isEditing_);
        row->onTap([this, kind = entry.kind] { tapEntry(kind); });
        // Bound only for the unfolded entry, because the handlers work on unfolded_ and not on the
        // kind of their row.
        if (hasMails) bindEditing(*row);
        list.addRow(std::move(row));
        if (!hasMails) return;
        list.addRow(createMails(entry));
        // The count right after adding is the row's number counted from 1, which leaves 0 free to
        // mean that there is none.
        unfoldedRow_ = list.rowCount();
    }

    /// From the top as far down as it takes to see all of the row.
    static void scrollTo(ListView& list, const Node& row) {
        // Compares the origins of list and row on the screen. With the list at 100 and the row at
        // 40 the offset grows by 60; a result of 0 or less means that the row is in sight and
        // nothing moves.
        const float below = list.screenPosition().y - row.toScreen(Vec2{}).y;
        if (below > 0) list.setOffset(list.offset() + Vec2{0, below});
    }

    void bindEditing(const Layout& row) {
        row.part<QVButton>("btnSelect").onClicked([this] {
            isEditing_ = !isEditing_;
            // Ticks are dropped on entering and on leaving the mode, so none is left over unseen
            // for a later deletion.
            ticked_.clear();
            refresh();
        });
        row.part<QVButton>("btnDelete").onClicked([this] { deleteTicked(); });
        auto& all = row.part<CheckBox>("selectAll");
        // Set before the handler is connected; a change raised by it would otherwise clear the
        // ticks and start another refresh from within this one. It is checked when every mail of
        // the kind is ticked, for instance 5 of 5.
        all.setChecked(!ticked_.empty() && ticked_.size() == gMailMgr->inOrder(unfolded_).size());
        all.changed.connect(scope(), [this](bool isTicked) {
            ticked_.clear();
            if (isTicked)
                for (const OlderMail& mail : gMailMgr->inOrder(unfolded_)) ticked_.insert(mail.id);
            refresh();
        });
    }

    // Unfolds a kind, or folds it if it was unfolded already. Tapping the entry for writing opens
    // a letter and folds whatever was open. In each case editing ends and the ticks are dropped.
    void tapEntry(int kind) {
        if (kind == toWrite) {
            gMailMgr->selectedKey.clear();
            openPane().compose();
        }
        unfolded_ = kind == unfolded_ || kind == toWrite ? none : kind;
        // Outlives the folding: the pane can stay open when its kind is folded, and openNext still
        // needs to know which mails to go through.
        if (unfolded_ != none) lastUnfolded_ = unfolded_;
        isEditing_ = false;
        ticked_.clear();
        refresh();
    }

    /// The server deletes one kind at a time, and mails to the whole guild are a kind of their own.
    void deleteTicked() {
        // Two ticked mails of one type and one of another give two calls of delMail. Without ticks
        // the map stays empty and nothing is sent.
        std::map<int, std::vector<std::string>> byKind;
        for (const OlderMail& mail : gMailMgr->inOrder(unfolded_))
            if (ticked_.contains(mail.id)) byKind[mail.type].push_back(mail.id);
        // The callback taps the unfolded kind again, which folds it and ends editing. If a second
        // answer finds everything folded, it passes none, and none stays none.
        for (const auto& [kind, mails] : byKind)
            gMailMgr->delMail(kind, mails, {scope(), [this] { tapEntry(unfolded_); }});
    }

    // --- The mails of one kind

    std::unique_ptr<Node> createMails(const Entry& entry) {
        constexpr Size row{436, 106};
        const auto mails = gMailMgr->inOrder(entry.kind);
        // The inner list is only as high as it needs to be: with 3 visible rows, 2 mails give a
        // height of 212 and 10 mails give 318, the rest being reached by scrolling.
        const int shown = std::min(int(mails.size()), entry.visibleRows);
        auto list = std::make_unique<ListView>(
            ListViewOptions{.size = {row.width, row.height * float(shown)}, .bounce = false});
        list->setName("mails");
        list->began.connect(list->scope(), [list = list.get()](const Touch&) {
            ScrollView::keepFinger(*list, ScrollDirection::Vertical);
        });
        int selected = 0;
        for (const OlderMail& mail : mails) {
            list->addRow(createMail(mail));
            if (mail.id == gMailMgr->selectedKey) selected = list->rowCount();
        }
        if (selected > shown) list->setOffset({0, row.height * float(int(mails.size()) - selected)});
        return list;
    }

    std::unique_ptr<Node> createMail(const OlderMail& mail) {
        constexpr float tapTolerance = 10;  // a longer way scrolls the list
        auto row = Layout::load("olderMailRow.layout");
        row->setName("mail_" + mail.id);
        row->part("selected").setVisible(mail.id == gMailMgr->selectedKey);
        row->part("portrait").add(createPortrait(mail));
        row->part<Label>("name").setText(nameOf(mail));
        row->part<Label>("preview").setText(previewOf(mail));
        // A topic of the staff without any text yet shows no time. previewOf puts a hint in its
        // place under the same condition.
        if (!(mail.type == Kind::GM && mail.preview.empty()))
            row->part<Label>("time").setText(Finished{changeTimeFormat(gMailMgr->serverTime() - mail.date)});
        row->part("reward").setVisible(mail.reward_fn == 1);
        auto& tick = row->part<CheckBox>("tick");
        tick.setVisible(isEditing_);
        tick.setChecked(ticked_.contains(mail.id));
        // A single tick changes only the set and not the list, which therefore keeps its position.
        // The next refresh reads the set back into the boxes.
        tick.changed.connect(scope(), [this, id = mail.id](bool isTicked) {
            isTicked ? void(ticked_.insert(id)) : void(ticked_.erase(id));
        });
        // Keeps a copy of the mail, since the local list in createMails is gone by the time of the
        // tap.
        row->onTap([this, mail] { openMail(mail); }, tapTolerance);
        return row;
    }

    // --- The pane beside them

    MailContentView& openPane() {
        // An open pane is used again, so its signals are connected once and the body slides only
        // when a pane really appears.
        if (pane_) return *pane_.get();
        auto& pane = page_->part("right").make<MailContentView>();
        pane_ = pane;
        pane.closed.connect(scope(), [this] { closePane(); });
        // After a deletion any mail will do as the next, and without one the pane closes. After a
        // reward only a mail whose reward still waits is wanted; if there is none, the present one
        // stays open.
        pane.deleted.connect(scope(), [this] { openNext([](const OlderMail&) { return true; }, true); });
        pane.rewardTaken.connect(
            scope(), [this] { openNext([](const OlderMail& mail) { return mail.reward_fn == 1; }, false); });
        slide(-half);
        return pane;
    }

    void openMail(const OlderMail& mail) {
        openPane().openMail(mail);
        // Needed because the rows compare their id with selectedKey only while they are being
        // built.
        refresh();
    }

    /// Without one, the pane may close.
    void openNext(const std::function<bool(const OlderMail&)>& isWanted, bool closes) {
        const auto mails = gMailMgr->inOrder(lastUnfolded_);
        const auto next = std::ranges::find_if(mails, isWanted);
        if (next != mails.end()) return openMail(*next);
        if (closes) closePane();
    }

    void closePane() {
        // Without this a second call would slide the body once more, although no pane had moved
        // it.
        if (!pane_) return;
        pane_->remove();
        // Emptied at once, so that a tap outside or the next openPane finds no pane.
        pane_ = {};
        gMailMgr->selectedKey.clear();
        slide(half);
    }

    void slide(float way) {
        constexpr float seconds = 0.5;
        // Moves by a distance and not to a place. Each -half of openPane therefore needs exactly
        // one +half of closePane.
        page_->part("body").run(act::moveBy(seconds, {way, 0}));
    }

    static constexpr float half = 235;

    Layout* page_ = nullptr;
    // Also tells whether the body is shifted: openPane and closePane change both together.
    Weak<MailContentView> pane_;
    Weak<QVMsgBox> warning_;
    int total_ = 0;
    int unfolded_ = none;
    int lastUnfolded_ = none;
    int unfoldedRow_ = 0;  ///< where its mails stand in the list; 0 without any
    bool isEditing_ = false;
    std::set<std::string> ticked_;
};

const ViewRow<OlderMailMainView> row{"app.mail.view.MailMainView", OlderMailMain{}};

}  // namespace
