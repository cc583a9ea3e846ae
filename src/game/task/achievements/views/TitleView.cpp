/*
 * Keeps the titles page in step with what the lord owns and wears. fillList builds the items from
 * lists_, select puts a TitleDetails panel in its place, and markItems brings the items in line
 * with the selection and the worn title. Putting a title on or off returns to the choice of
 * firstSelection, while changed lists are fetched again and keep the present selection. items_
 * points to nodes that list_ owns, so the two are emptied and filled together.
 */
#include "game/task/achievements/views/TitleView.h"

#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/messages/GlobalEvent.h"
#include "engine/layout/Layout.h"
#include "engine/text/Label.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/title/TitleMessages.h"
#include "game/task/achievements/views/TitleDetails.h"
#include "game/task/achievements/views/TitleItem.h"
#include "ui/lists/ListInArea.h"
#include "ui/prompts/Prompts.h"

#include <algorithm>
#include <utility>

namespace {

constexpr float tapTolerance = 10;

template <class Condition>
const TitleEntry* findTitle(const TitleLists& lists, Condition fits) {
    // Permanent titles come before timed ones. The pointer leads into the given lists and is good
    // only until they are replaced.
    for (const auto* list : {&lists.permanent, &lists.timed})
        if (const auto found = std::ranges::find_if(*list, fits); found != list->end()) return &*found;
    return nullptr;
}

}  // namespace

TitleView::TitleView(TitleLists lists, std::string titleId)
    : lists_(std::move(lists)),
      titleId_(std::move(titleId)),
      page_(add(Layout::load("titlePage.layout"))),
      list_(addListIn(page_.part("titles"))) {
    // The items are made and laid out before selectFirst scrolls to one of them.
    fillList();
    list_.layout();
    selectFirst();
    listen();
}

void TitleView::listen() {
    gEvent->addTaskListener<SWEAR_TITLE>(
        scope(), [this](const SWEAR_TITLE& title) { onWornTitleChanged("title_tips2", title.id); });
    // A title that has run out is nameless by the time the server answers.
    gEvent->addTaskListener<NO_SWEAR_TITLE>(scope(), [this](const NO_SWEAR_TITLE& title) {
        onWornTitleChanged("title_tips3", title.id.empty() ? selected_ : title.id);
    });
    gLordMgr->titles.listsChanged.connect(scope(), [this] {
        gLordMgr->titles.getTitleViewData(scope(), [this](const TitleLists& lists) {
            lists_ = lists;
            fillList();
            list_.layout(QVScrollList::Then::Stay);
            // Selects the same title again on purpose: its panel was built from the old entry,
            // whose time or ownership may have changed.
            select(selected_);
        });
    });
    // The worn title can also end without an event.
    every(1, [this] { markItems(); });
}

// Relies on gLordMgr knowing of the change already, since firstSelection asks it which title is
// worn.
void TitleView::onWornTitleChanged(const char* prompt, const std::string& id) {
    showMsg(_T(prompt, _T("title_name_" + id).text));
    selectFirst();
}

// --- The list

void TitleView::fillList() {
    items_.clear();
    list_.clearBindItem();
    addGroup("title_achievement", lists_.permanent);
    addGroup("title_special", lists_.timed);
}

void TitleView::addGroup(const Words& caption, const std::vector<TitleEntry>& titles) {
    auto header = Layout::load("titleHeader.layout");
    header->part<Label>("caption").setText(caption);
    list_.addBindNode(caption.text(), std::move(header));
    for (const TitleEntry& title : titles) {
        auto item = std::make_unique<TitleItem>(title);
        item->onTap(
            [this, id = title.id] {
                if (id != selected_) select(id);
            },
            tapTolerance);
        // Lets the touch reach the list as well, so that a drag which begins on an item can still
        // scroll.
        item->setSwallows(false);
        items_.push_back(item.get());
        list_.addBindNode(title.id, std::move(item));
    }
}

void TitleView::markItems() {
    const std::string worn = gLordMgr->titles.getLordTitleId();
    for (TitleItem* item : items_) {
        item->setSelected(item->name() == selected_);
        item->setWorn(item->name() == worn);
    }
}

// --- The selection

std::string TitleView::firstSelection() const {
    // The worn title goes first, then the one the dialog was opened for, then an owned one, then
    // the first permanent one. The result is empty if there is none of these.
    if (gLordMgr->titles.isWearLordTitle()) return gLordMgr->titles.getLordTitleId();
    if (!titleId_.empty()) return titleId_;
    if (const TitleEntry* owned = findTitle(lists_, &TitleEntry::isHave)) return owned->id;
    return lists_.permanent.empty() ? "" : lists_.permanent.front().id;
}

void TitleView::selectFirst() {
    select(firstSelection());
    // Scrolls to selected_ and not to the id asked for, because select keeps the old selection
    // when it finds no record.
    list_.scrollToItem(selected_);
}

std::optional<TitleEntry> TitleView::recordOf(const std::string& id) const {
    if (const TitleEntry* listed = findTitle(lists_, [&](const TitleEntry& title) { return title.id == id; }))
        return *listed;
    const LordTitles::Worn worn = gLordMgr->titles.getLordTitle();
    if (id.empty() || id != worn.id) return {};
    // The time left becomes a moment on the server's clock: 60 left at 1000 gives 1060.
    return TitleEntry{id, true, worn.isForever, getServerTime() + worn.time};
}

void TitleView::select(const std::string& id) {
    Node& place = page_.part("detailsPlace");
    // The old panel goes before the new one is made, as both use the same timer name and its
    // cleanup stops that timer.
    place.removeChildren();
    if (const auto title = recordOf(id)) {
        selected_ = id;
        place.make<TitleDetails>(*title);
    }
    markItems();
}
