/*
 * Loads a ranking page by page and keeps its rows sorted by place. Construction sends the first
 * request; a pull beyond the end sends the next, and show merges the answer, redraws the list and
 * signals arrived last, so that listeners read the updated ranking.
 */
#include "game/rank/views/RankingList.h"

#include "base/Scoped.h"
#include "base/Text.h"
#include "engine/nodes/Sprite.h"
#include "ui/widgets/QVLabel.h"

#include <algorithm>

std::unique_ptr<Node> createPlace(int place) {
    static constexpr const char* medals[] = {"Arena1st.png", "Arena2nd.png", "Arena3rd.png"};
    if (place >= 1 && place <= std::ssize(medals)) return std::make_unique<Sprite>(medals[place - 1]);
    return createLabel(
        {.text = Finished{text::of(place)}, .size = 26, .color = QVColor::ricewhite, .align = Align::Centre});
}

RankingList::RankingList(Options options)
    : LongList({.size = options.size, .gap = 2}), options_(std::move(options)) {
    setAnchor(anchor::leftTop);
    onCreateRow([this](int index) {
        // index counts rows, not places: it is the position in the sorted rows_.
        const auto& [place, row] = rows_[std::size_t(index)];
        return options_.createRow(place, row);
    });
    ended.connect(scope(), [this](const Touch&) {
        constexpr float pullDistance = 100;
        // If withinEnds gives 500, an offset of 601 counts as pulled and 600 does not.
        const bool isPulled = offset().y > withinEnds(offset()).y + pullDistance;
        if (isPulled && ranking_.hasNextPage()) request();
    });
    request();
}

/// A page that comes when the list has gone is dropped.
void RankingList::request() {
    options_.ask(ranking_.nextPage(), Scoped<const Data&>(scope(), [this](const Data& info) { show(info); }));
}

/// Lords may have changed places since the page before, which then names one of its places again.
void RankingList::show(const Data& info) {
    const bool isFirst = ranking_.isEmpty();
    const auto page = ranking_.take(info);
    // If places 1 to 10 are there and the page names 10 to 19, the old row 10 goes and the new one
    // replaces it.
    std::erase_if(rows_, [&](const auto& row) { return page.contains(row.first); });
    rows_.insert(rows_.end(), page.begin(), page.end());
    std::ranges::sort(rows_, {}, [](const auto& row) { return row.first; });
    reload(int(rows_.size()), isFirst ? Show::Top : Show::Same);
    // Scrolls to the first place of the new page; an empty page has none to look up.
    if (!isFirst && !page.empty())
        showRow(
            int(std::ranges::find(rows_, page.begin()->first, &std::pair<int, Data>::first) - rows_.begin()));
    arrived();
}
