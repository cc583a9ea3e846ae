/*
 * Keeps cells in step with a `Data` table, an array or edits by hand, and places them in rows. A
 * filling begins with `startAnew`, which drops the old binding, cells and waiting entries; for a
 * table, `fill` then makes the first cells at once and leaves the rest in `waiting_` for a timed
 * action that calls `addNext`. `items_`, `keys_` and the children of `content()` describe the same
 * cells and must change together. Making or removing a cell doesn't place the others, so `layout`
 * has to follow: it sorts, calls `placeCells` and then sets the offset.
 */
#include "ui/lists/QVScrollList.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

constexpr int fillTag = 1;
constexpr float fillInterval = 0.01f;
constexpr float pullDistance = 100;

// A node without a size of its own is measured by its children.
Rect boxOf(const Node& cell) { return cell.size() == Size{} ? cell.boxWithChildren() : cell.box(); }

}  // namespace

QVScrollList::QVScrollList(const ScrollListOptions& options)
    : ScrollView({options.viewSize, options.direction}), options_(options) {
    setAnchor(anchor::leftTop);
    ended.connect(scope(), [this](const Touch&) { tellPull(); });
}

// --- Filling

void QVScrollList::startAnew(Filling filling) {
    // The old table's events end first, so that none of them adds a cell to the new filling.
    binding_.end();
    clearBindItem();
    // Compared before `filling_` is replaced: a fitted view has taken the height of its cells and
    // must get its own size back.
    if (filling.fit != filling_.fit) {
        setView({0, 0, options_.viewSize.width, options_.viewSize.height});
        setTouchable(!filling.fit);
    }
    filling_ = std::move(filling);
}

void QVScrollList::initWithTable(const Data& table, Filling filling) {
    startAnew(std::move(filling));
    fill(table);
}

void QVScrollList::initWithBindTable(const Data& table, Filling filling) {
    startAnew(std::move(filling));
    table.bindAdd(binding_, [this](const std::string& key, const Data& value) {
        addBindItem(key, value);
        layout();
    });
    table.bindRemove(binding_, [this](const std::string& key, const Data&) {
        removeBindItem(key);
        layout();
    });
    fill(table);
}

// The order is reversed so that `pop_back` takes the first entry. With 10 entries and an
// `immediateCount` of 4, `later` is 6: four cells are made here and six by the action. Without a
// count all are made here; with zero or less, all are left to the action. An empty table doesn't
// call `onDone`.
void QVScrollList::fill(const Data& table) {
    table.each([this](std::string_view key, const Data& value) {
        waiting_.push_back({std::string(key), value});
    });
    if (filling_.sort) std::stable_sort(waiting_.begin(), waiting_.end(), filling_.sort);
    std::reverse(waiting_.begin(), waiting_.end());

    const std::size_t all = waiting_.size();
    const std::size_t later =
        all - std::min(all, std::size_t(std::max(filling_.immediateCount.value_or(int(all)), 0)));
    while (waiting_.size() > later) {
        const Item next = std::move(waiting_.back());
        waiting_.pop_back();
        addBindItem(next.key, next.value);
    }
    layout();
    if (later > 0)
        run(act::repeat(int(later), act::sequence({act::call([this, table] { addNext(table); }),
                                                   act::wait(fillInterval)})),
            fillTag);
    else if (all > 0)
        tellDone();
}

/// The table may have changed since: what has gone is skipped, and what came with an event is there.
void QVScrollList::addNext(const Data& table) {
    const Item next = std::move(waiting_.back());
    waiting_.pop_back();
    // An entry removed while it waits has no cell yet, so `removeBindItem` leaves it in
    // `waiting_`, and it is dropped here instead.
    if (table.has(next.key) && !find(next.key)) {
        addBindItem(next.key, next.value);
        layout(Then::Stay);
    }
    if (waiting_.empty()) tellDone();
}

void QVScrollList::tellDone() const {
    // Calls a copy, since a callback that refills the list replaces `filling_` while it is still
    // running.
    if (const auto done = filling_.onDone) done();  // which may fill the list anew
}

void QVScrollList::addBindItem(const std::string& key, const Data& value) {
    if (filling_.create) addBindNode(key, filling_.create(value, key), value);
}

void QVScrollList::addBindNode(const std::string& key, std::unique_ptr<Node> cell, const Data& value) {
    // Returns before the removal, so a cell that already has this key stays if no new one was
    // made.
    if (!cell) return;
    removeBindItem(key);
    keys_.insert(key);
    items_.push_back({key, value, &content().add(std::move(cell))});
}

void QVScrollList::removeBindItem(const std::string& key) {
    if (!keys_.erase(key)) return;
    // `keys_` held the key, so `items_` has it too and `found` needs no check.
    const auto found =
        std::find_if(items_.begin(), items_.end(), [&](const Item& item) { return item.key == key; });
    found->node->remove();
    items_.erase(found);
}

void QVScrollList::clearBindItem() {
    // The action stops before `waiting_` is emptied, because `addNext` takes the last entry
    // unchecked.
    stop(fillTag);
    waiting_.clear();
    items_.clear();
    keys_.clear();
    content().removeChildren();
}

// The pointer leads into `items_`, so don't keep it while entries are added, removed or sorted.
const QVScrollList::Item* QVScrollList::find(const std::string& key) const {
    const auto found =
        std::find_if(items_.begin(), items_.end(), [&](const Item& item) { return item.key == key; });
    return found != items_.end() ? &*found : nullptr;
}

const QVScrollList::Item* QVScrollList::getFirstVisibleItem() const {
    const auto found =
        std::find_if(items_.begin(), items_.end(), [](const Item& item) { return item.node->isVisible(); });
    return found != items_.end() ? &*found : nullptr;
}

// --- Placing

void QVScrollList::layout(Then then) {
    if (filling_.sort) std::stable_sort(items_.begin(), items_.end(), filling_.sort);
    const float before = content().size().height;
    content().setSize(placeCells());
    if (options_.viewSize.width <= 0) setView({0, 0, content().size().width, view().height});

    if (filling_.fit) {
        const Size whole = content().size();
        setView({0, 0, whole.width, whole.height});
        setOffset({});
    } else if (then == Then::ShowTop || before == 0) {
        scrollToTop();
    } else {
        // Offsets count from the bottom, so content that grows from 500 to 600 needs a shift of
        // -100 to keep its distance from the top. If content in a view 300 high shrinks from 600
        // to 400 at offset -100, the shift leads to 100, past the end at 0, which the next line
        // corrects.
        shift({0, before - content().size().height});
        if (content().size().height < before) shift(withinEnds(offset()) - offset());  // no gap at the end
    }
    laidOut();
}

/// Row by row from the top, first below 0; then everything moves up. Returns the size of the content.
Size QVScrollList::placeCells() {
    const auto [gapX, gapY] = options_.gridSpace;
    // The view of a list that fits its cells says nothing about the room for more of them.
    const bool isFitted = filling_.fit || options_.viewSize.width <= 0;
    const float width = isFitted ? options_.viewSize.width : view().width;
    Vec2 next{gapX, -gapY};
    float height = 0, right = 0;
    std::vector<Node*> row;
    // Cells of a row stand on a common bottom line. The tallest is known only when the row ends,
    // so the whole row moves down then.
    const auto endRow = [&] {
        for (Node* cell : row) cell->setPosition(cell->position() - Vec2{0, height});
        next = {gapX, next.y - height};
        row.clear();
        height = 0;
    };

    std::vector<Item*> inOrder;
    for (Item& item : items_) inOrder.push_back(&item);
    if (options_.newestFirst) std::reverse(inOrder.begin(), inOrder.end());
    for (const Item* item : inOrder) {
        Node& cell = *item->node;
        if (!cell.isVisible()) continue;
        cell.stopActions();  // one that moves would end up elsewhere
        const Rect box = boxOf(cell);
        // In a view 528 wide with a gap of 10, cells 100 wide start at 10, 120, 230 and 340; a
        // fifth would end at 550, so it opens a new row. A width of 0 means no wrapping.
        if (options_.stacked ? !row.empty() : width > 0 && next.x + box.width > width) {
            endRow();
            next.y -= gapY;
        }
        // Moves the cell by the distance from its box to the free spot, which works for any
        // anchor.
        cell.setPosition(cell.position() + next - box.origin());
        row.push_back(&cell);
        next.x += box.width + gapX;
        height = std::max(height, box.height + gapY);
        right = std::max(right, next.x);
    }
    endRow();

    const Size whole{right, -next.y};
    for (const Item& item : items_) item.node->setPosition(item.node->position() + Vec2{0, whole.height});
    return whole;
}

// --- Scrolling

void QVScrollList::scrollToItem(const std::string& key, Place place) {
    if (const Item* item = find(key)) scrollToNode(*item->node, place);
}

void QVScrollList::scrollToNode(const Node& cell, Place place) {
    const Rect box = boxOf(cell);
    const float height = view().height;
    // The offset is what must be added to a height in the content to get the height in the view.
    // For a cell from 400 to 450 in a view 300 high, `Top` wants -150 and `Bottom` -400.
    const float wanted = place == Place::Middle ? height / 2 - box.top()
                         : place == Place::Top  ? height - box.top()
                                                : -box.y;
    setOffset(withinEnds({offset().x, wanted}));
}

void QVScrollList::tellPull() {
    if (!pulled.hasListeners()) return;
    const Size room = view().size(), whole = content().size();
    const Vec2 at = offset();
    if (options_.direction == ScrollDirection::Horizontal) {
        if (at.x > pullDistance) return pulled(Page::Left);
        if (at.x < room.width - whole.width - pullDistance) pulled(Page::Right);
        return;
    }
    // The offset at which the top of the content meets the top of the view. With a view of 300 and
    // content of 1000 it is -700, so `Top` is told below -800 and `Bottom` above 100. Content only
    // 200 high rests at 100, hence the `max`: `Bottom` then needs more than 200.
    const float top = room.height - whole.height;
    if (at.y < top - pullDistance) return pulled(Page::Top);
    if (at.y > std::max(top, 0.0f) + pullDistance) pulled(Page::Bottom);
}
