/*
 * Builds the window of the theme event, where a list of entries decides which page is shown beside
 * it. If the manager has no record yet, createBase loads one first; showEntries then asks
 * listThemeEntries what is on offer, makes a cell for each entry and selects the first. A tap on a
 * cell goes through select, which moves the mark and replaces the page. createThemeTopicPage makes
 * the page of the first entry from texts and a picture whose names contain the theme's id.
 */
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "game/activity/theme/ThemeActivityMgr.h"
#include "game/activity/theme/ThemeMessages.h"
#include "game/activity/theme/views/ThemeHead.h"
#include "game/activity/theme/views/ThemePages.h"
#include "ui/dialogs/RulesView.h"
#include "ui/lists/ListInArea.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

std::unique_ptr<Node> createThemeTopicPage() {
    auto page = Layout::load("themeTopic.layout");
    // A copy, because the handler of btnRules still needs the id after this function has returned.
    const std::string id = gThemeActivityMgr->info().theme_id;
    page->part<Sprite>("topic").setPicture(text::of("themact_pic_", id, ".png"));
    page->part<Label>("headline").setText(Words::key(id + "_title"));
    page->part<Label>("intro").setText(Words::key(id + "_intro"));
    countThemeTime(*page);
    page->part<QVButton>("btnRules").onClicked([id] {
        showRules({.data = {Words::key(id + "_rule")}, .textType = RulesTextType::eHtml});
    });
    return page;
}

namespace {

/// What the running theme offers, on the left, and the page of what is chosen.
class ThemeActivityView : public QVCommonFrame {
public:
    ThemeActivityView()
        : QVCommonFrame({.title = "word_ThemeA", .style = FRAME_STYLE::eBig, .hasBackground = false}) {}

    /// The record is a new one, perhaps of another theme.
    void onOpenedAgain(const ViewArguments&) override {
        // Without a record there is nothing to list yet; the load begun in createBase calls
        // showEntries when it is answered.
        if (gThemeActivityMgr->hasInfo()) showEntries();
    }

private:
    void createBase() override {
        page_ = &content().add(Layout::load("themeActivity.layout"));
        if (gThemeActivityMgr->hasInfo()) return showEntries();
        gThemeActivityMgr->load({scope(), [this] { showEntries(); }});
    }

    void showEntries() {
        entries_ = listThemeEntries();
        // The pointers lead to cells of the old list, so they are dropped before that list is
        // removed. entries_ and cells_ have to stay in step, since select uses one index for both.
        cells_.clear();
        page_->part("entries").removeChildren();
        auto& list = addListIn(page_->part("entries"), {0, 5});
        list.initWithArray(entries_, [this](const ThemeEntry& entry) {
            auto cell = Layout::load("exchangeShopEntry.layout");
            // The number of cells stored so far is the index of this one: the first gets place 0
            // and the name entry1.
            const std::size_t place = cells_.size();
            cell->setName(text::of("entry", place + 1));
            cell->part<Label>("name").setText(entry.name);
            cell->onTap([this, place] { select(place); });
            cells_.push_back(cell.get());
            return cell;
        });
        // Index 0 exists even if nothing else is on, because listThemeEntries begins with the
        // topic page.
        select(0);
    }

    /// Also anew: the page begins again with the present record.
    void select(std::size_t chosen) {
        for (std::size_t i = 0; i < cells_.size(); ++i) cells_[i]->part("selected").setVisible(i == chosen);
        Node& area = page_->part("page");
        area.removeChildren();
        area.add(entries_[chosen].createPage());
    }

    Layout* page_ = nullptr;
    std::vector<ThemeEntry> entries_;
    std::vector<Layout*> cells_;
};

const ViewRow<ThemeActivityView> row{"app.View.ThemeActivity.ThemeActivityView", ThemeActivity{}};

}  // namespace
