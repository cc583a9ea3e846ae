/*
 * Builds the pieces that mail screens have in common: lists that grow in pages, text fitted to a
 * place, rows of icons and heroes, report entries and taps that lead to the map. The functions
 * keep nothing between calls, except that a paged list has a small shared state which lives on in
 * the handler of its `bottomReached` signal. Places and widths come from the layout nodes passed
 * in, so these need their size beforehand.
 */
#include "game/mail/views/MailParts.h"

#include "core/ServerClock.h"
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/ClipBox.h"
#include "engine/text/RichText.h"
#include "engine/widgets/ListView.h"
#include "game/mail/MailTexts.h"
#include "game/world/map/MapFocus.h"
#include "game/world/map/MapGeometry.h"
#include "ui/icons/QVCommonIcon.h"
#include "ui/rewards/RewardIcons.h"
#include "ui/screens/NotificationCenter.h"

#include <algorithm>
#include <utility>

namespace {

constexpr int rowsInPage = EMAIL_SHOW_VIEW_NUMS + 1;
constexpr double pageInterval = 1;  // seconds
constexpr std::size_t iconsInRow = 10;

struct Pages {
    LongList& list;
    int count;
    // With 0 here the first `add()` counts as early only if the server time itself is below one
    // second.
    double lastAttempt = 0;

    void add() {
        const double now = getServerTime();
        // The time is stored even for an early attempt. After attempts at 10.0, 10.6 and 11.2 only
        // the first adds rows, since the third is just 0.6 seconds after the second.
        const bool isEarly = now - std::exchange(lastAttempt, now) < pageInterval;
        // A list of 12 grows to 5, 10 and then 12 rows; after that the comparison with `count`
        // stops it.
        if (!isEarly && list.rowCount() < count) list.grow(std::min(count, list.rowCount() + rowsInPage));
    }
};

}  // namespace

void fillByPages(LongList& list, int count, LongList::CreateRow createRow) {
    // Set before the first `add()`, since growing needs a way to make rows.
    list.onCreateRow(std::move(createRow));
    // Shared, because the handler needs it after this function has returned. It refers to the
    // list, so the connection is tied to the list's own scope.
    const auto pages = std::make_shared<Pages>(Pages{list, count});
    pages->add();
    list.bottomReached.connect(list.scope(), [pages] { pages->add(); });
}

RichText& addMarkup(Node& place, const std::string& markup, float size, Color color) {
    auto& text =
        place.make<RichText>(RichTextOptions{.size = size, .color = color, .width = place.size().width});
    text.setMarkup(markup);
    text.align(anchor::leftTop, place.size().at(anchor::leftTop));
    return text;
}

RichText& addLine(Node& place, float size, Color color) {
    const Size room = place.size();
    // The text gets no width and so doesn't wrap; the box of the place's size hides what runs
    // over.
    auto& window = place.make<ClipBox>(Rect{0, 0, room.width, room.height});
    auto& line = window.make<RichText>(RichTextOptions{.size = size, .color = color});
    line.align(anchor::left, {0, room.height / 2});
    return line;
}

std::function<void()> wayTo(const std::optional<MapPlace>& place) {
    // An empty function stands for "no way", which is what `leadTo()` tests before it makes the
    // part tappable.
    if (!place || !isOnMap(place->meshId)) return {};
    return [place] {
        meshIdGoto(*place);
        _GSN(PLAY_DEFAULT_MUSIC{});
    };
}

void leadTo(Node& part, const std::optional<MapPlace>& place) {
    if (const auto way = wayTo(place)) part.onTap(way);
}

void addItemRows(ListView& list, const Amounts<double>& items) {
    const RewardIconsOptions look{.iconSize = 70, .gap = 8, .maxWidth = list.size().width, .inList = true};
    for (std::size_t from = 0; from < items.size(); from += iconsInRow) {
        const auto begin = items.begin() + std::ptrdiff_t(from);
        // The last row takes what is left: 23 items give rows of 10, 10 and 3.
        const auto end = begin + std::ptrdiff_t(std::min(iconsInRow, items.size() - from));
        list.addRow(createRewardIcons({begin, end}, look));
    }
}

std::unique_ptr<Node> createHeroRow(const ReportHeroes& heroes) {
    auto row = std::make_unique<LayoutBox>(LayoutBoxOptions{.gap = 12});
    for (const auto& [id, hero] : heroes)
        row->add(createCommonIcon({.icon = "avatar_" + id + ".png",
                                   .hero = {{.lv = hero.lv, .star = hero.star, .military_lv = 1}}}))
            .setName("hero_" + id);
    row->layOut();
    return row;
}

std::unique_ptr<Node> createReportEntry(const ReportEntry& entry) {
    auto page = Layout::load("mailReportEntry.layout");
    page->part<Label>("TextLabel1").setText(entry.title);
    page->part<Label>("TextLabel2").setText(placeText(entry.pos.k, entry.pos.x, entry.pos.y));
    page->part<Label>("TextLabel3").setText(mailTime(entry.time));
    const RewardIconsOptions look{
        .iconSize = 60, .gap = 8, .maxWidth = page->part("items").size().width, .inList = true};
    page->part("items").add(createRewardIcons(entry.items, look));
    return page;
}
