/*
 * Draws a mailbox with tabs from the fixed rows of sampleRows, without asking a mail manager. A
 * tab leads to show, which makes the page on first use, keeps it in made_ and hides the others.
 * Rows of two tabs and the write button open further sample views through the current scene.
 */
#include "engine/nodes/Sprite.h"
#include "engine/widgets/CheckBox.h"
#include "engine/widgets/ListView.h"
#include "game/mail/older/OlderMailMessages.h"
#include "game/mail/views/older/SampleFrame.h"
#include "game/mail/views/older/SampleMails.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/Views.h"
#include "ui/widgets/Portraits.h"
#include "ui/widgets/QVTabBar.h"

#include <map>

namespace {

// sampleRows takes the same numbers, so both have to change together. Tab 3 has no name because
// nothing here treats it differently; it gets no rows.
constexpr int notices = 1, reports = 2, favourites = 4, staff = 5;  // tabs

std::unique_ptr<Node> createRow(int tab, const SampleRow& mail, Node& selection) {
    auto row = Layout::load("sampleRow.layout");
    row->part<Label>("title").setText(mail.title);
    row->part<Label>("subtitle").setText(mail.subtitle);
    row->part<Label>("text").setText(mail.text);
    if (tab == staff)
        row->part("icon").add(newHeroImg("", ""));
    else
        row->part("icon").make<Sprite>("mail_system_open.png");
    row->part("star").setVisible(tab != staff);
    row->part<Sprite>("star").setPicture(tab == favourites ? "star_com_light.png" : "star_com_nor.png");
    // selection belongs to the page that holds this row, so the reference stays good for as long
    // as the row can be ticked. The connection is tied to the row's own scope.
    row->part<CheckBox>("tick").changed.connect(
        row->scope(), [&selection](bool isTicked) { selection.setVisible(isTicked); });
    // Only the tab number is kept, not the mail: each row of a tab opens the same sample. Rows of
    // the tabs for favourites and staff open nothing.
    row->onTap([tab] {
        if (tab == notices) gSceneMgr->getScene().openView(SampleMail{});
        if (tab == reports) gSceneMgr->getScene().openView(SampleReport{});
    });
    return row;
}

std::unique_ptr<Node> createPage(int tab) {
    auto page = Layout::load("samplePage.layout");
    page->part<QVButton>("btnWrite").onClicked([] { gSceneMgr->getScene().openView(SampleLetter{}); });
    for (const SampleRow& mail : sampleRows(tab))
        page->part<ListView>("ListView").addRow(createRow(tab, mail, page->part("selection")));
    return page;
}

/// A mailbox with tabs as it was once drafted. A page is made when its tab is opened first.
class MailNewMainView : public SampleFrame {
    void createBase() override {
        Layout& page = load("sampleMailbox.layout");
        // Has to be set before a tab is selected, since show adds its pages here.
        pages_ = &page.part("pages");
        TabBarOptions tabs{.size = {80, 420}, .direction = ScrollDirection::Vertical, .interval = 10};
        for (const char* tab :
             {"btn_mail_collect", "btn_mail_system", "btn_mail", "btn_mail_GM", "btn_mail_report"}) {
            // "btn_mail" becomes "btn_mail_normal.png" and "btn_mail_press.png". The pressed
            // picture serves for the second and the third image alike.
            const std::string normal = std::string(tab) + "_normal.png",
                              pressed = std::string(tab) + "_press.png";
            tabs.data.push_back({.images = {normal, pressed, pressed}});
        }
        auto& bar = page.part("tabs").add(createTabBar(std::move(tabs)));
        bar.tabClicked.connect(scope(), [this](int tab) { show(tab); });
        // Stands after the connection, so that a tabClicked raised by this first selection would
        // already reach show.
        bar.setSelectIndex(notices);
    }

    void show(int tab) {
        // Pages are hidden and not removed, so ticks and list positions are still there when the
        // player returns to a tab.
        if (!made_.contains(tab)) made_[tab] = &pages_->add(createPage(tab));
        for (const auto& [index, page] : made_) page->setVisible(index == tab);
    }

    Node* pages_ = nullptr;
    // Holds bare pointers to nodes that pages_ owns. They stay valid because no page is taken out
    // while the view exists.
    std::map<int, Node*> made_;
};

const ViewRow<MailNewMainView> row{"app.mail.view.MailNewMainView", MailNewMain{}};

}  // namespace
