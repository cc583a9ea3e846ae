/*
 * Shows a list of activities and, beside it, the page of the chosen one. A table gives each
 * activity its name and a function that creates its page; createLeftItemNode makes the entries,
 * and select moves the mark and replaces the page.
 */
#include "game/guild/hunt/views/GuildDailyActivityView.h"

#include "base/Text.h"
#include "engine/layout/Layout.h"
#include "game/guild/hunt/views/GuildTreasureHuntView.h"
#include "ui/lists/ListInArea.h"
#include "ui/widgets/QVLabel.h"

namespace {

struct DailyActivity {
    const char* name;  ///< text key
    std::unique_ptr<Node> (*create)();
};
constexpr DailyActivity activities[] = {
    {"word_TreasureHunt",
     []() -> std::unique_ptr<Node> { return std::make_unique<GuildTreasureHuntView>(); }},
};

}  // namespace

GuildDailyActivityView::GuildDailyActivityView() {
    Layout& page = add(Layout::load("guildDailyActivity.layout"));
    setSize(page.size());
    place_ = &page.part("place");
    QVScrollList& list = addListIn(page.part("activities"));
    for (int index = 0; index < std::ssize(activities); ++index)
        list.addBindNode(activities[index].name, createLeftItemNode(index));
    list.layout();
    // Comes last, as it needs place_ and the marks that the entries have added.
    select(0);
}

std::unique_ptr<Node> GuildDailyActivityView::createLeftItemNode(int index) {
    auto entry = Layout::load("guildDailyActivityCell.layout");
    entry->setName(text::of("activity", index + 1));
    entry->part<Label>("name").setText(activities[index].name);
    entry->onTap([this, index] { select(index); });
    entry->setSwallows(false);
    // Entries are created in the order of the table, so marks_ and activities share their indices.
    marks_.push_back(&entry->part("chosen"));
    return entry;
}

void GuildDailyActivityView::select(int index) {
    // The exchange stores the new index and compares the old one. selected_ starts at -1, so the
    // first select(0) gets through, while a tap on the chosen entry leaves its page as it is.
    if (std::exchange(selected_, index) == index) return;
    for (int each = 0; each < std::ssize(marks_); ++each) marks_[each]->setVisible(each == index);
    // The old page is destroyed, not hidden, so coming back to an activity creates it anew.
    place_->removeChildren();
    place_->add(activities[index].create());
}
