#include "game/rank/views/RankingList.h"

#include "base/Scoped.h"
#include "base/Text.h"
#include "engine/nodes/Sprite.h"
#include "ui/widgets/QVLabel.h"

std::unique_ptr<Node> createPlace(int place) {
    static constexpr const char* medals[] = {"Arena1st.png", "Arena2nd.png", "Arena3rd.png"};
    if (place >= 1 && place <= std::ssize(medals)) return std::make_unique<Sprite>(medals[place - 1]);
    return createLabel(
        {.text = Finished{text::of(place)}, .size = 26, .color = QVColor::ricewhite, .align = Align::Centre});
}

RankingList::RankingList(Options options)
    : QVScrollList({.viewSize = options.size, .gridSpace = {0, 2}}), options_(std::move(options)) {
    updateSortFunction([](const Item& a, const Item& b) { return a.value.whole() < b.value.whole(); });
    pulled.connect(scope(), [this](Page end) {
        if (end == Page::Bottom && ranking_.hasNextPage()) request();
    });
    request();
}

/// A page that comes when the list has gone is dropped.
void RankingList::request() {
    options_.ask(ranking_.nextPage(), Scoped<const Data&>(scope(), [this](const Data& info) { show(info); }));
}

void RankingList::show(const Data& info) {
    const bool isFirst = ranking_.isEmpty();
    const auto rows = ranking_.take(info);
    for (const auto& [place, row] : rows) addBindNode(text::of(place), options_.createRow(place, row), place);
    layout(isFirst ? Then::ShowTop : Then::KeepCells);
    if (!isFirst && !rows.empty()) scrollToItem(text::of(rows.begin()->first));
    arrived();
}
