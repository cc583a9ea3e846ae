/*
 * Wraps each row in a slot node and lines the slots up inside the scrolled content. Adding and
 * removing change slots_ and then call layOut, which drops emptied slots, resizes the rest, sizes
 * the content and corrects the offset so that rows in sight don't jump. slots_ holds plain
 * pointers to children of the content, so a slot has to leave both before the next layOut.
 */
#include "engine/widgets/ListView.h"

#include "engine/layout/LayoutBox.h"
#include "engine/layout/LayoutKind.h"

#include <algorithm>
#include <utility>

template <>
Fields<ListViewOptions> fieldsOf() {
    return {{"size", &ListViewOptions::size, required},
            {"direction", &ListViewOptions::direction},
            {"bounce", &ListViewOptions::bounce},
            {"gap", &ListViewOptions::gap}};
}

namespace {

const LayoutKind<ListView, ListViewOptions> kind("list");

constexpr float tapTolerance = 10;

// A row may have removed itself; its place stays until the next layout.
Node& rowIn(Node& slot) { return slot.children().empty() ? slot : *slot.children().front(); }

}  // namespace

ListView::ListView(ListViewOptions options)
    : ScrollView({options.size, options.direction, options.bounce}), options_(options) {
    layOut();
    scrollToTop();
}

void ListView::addRow(std::unique_ptr<Node> row) {
    Node& slot = content().make<Node>();
    slot.add(std::move(row));
    // The position is looked up when the tap comes, since earlier rows may have gone by then.
    slot.onTap([this, &slot] { clicked(rowIn(slot), positionOf(slot)); }, tapTolerance);
    slot.setSwallows(false);
    slots_.push_back(&slot);
    layOut();
}

void ListView::takeParts(std::vector<std::unique_ptr<Node>> parts) {
    for (auto& part : parts) addRow(std::move(part));
}

void ListView::removeRow(int position) {
    slots_.at(position - 1)->remove();
    slots_.erase(slots_.begin() + position - 1);
    layOut();
}

void ListView::removeRows() {
    if (!slots_.empty()) {
        // How far the content's top is above the view's top; the offset counts from the bottom and
        // would depend on the length. Offset -500, content 1000 and view 300 give 200; new rows of
        // 800 then get 200 + 300 - 800 = -300. An empty list keeps the place noted before.
        kept_ = offset() + Vec2{0, content().size().height - view().height};
        after(0, [this] { kept_.reset(); });
    }
    content().removeChildren();
    slots_.clear();
    layOut();
}

void ListView::showRow(int position) {
    const Rect slot = slots_.at(position - 1)->box();
    // A slot centred at 700 in a view 300 high asks for 150 - 700 = -550.
    setOffset(withinEnds(view().size().at(anchor::centre) - slot.centre()));
}

Node& ListView::row(int position) const { return rowIn(*slots_.at(position - 1)); }

// A slot that is not in the list gives rowCount() + 1.
int ListView::positionOf(const Node& slot) const {
    return int(std::find(slots_.begin(), slots_.end(), &slot) - slots_.begin()) + 1;
}

void ListView::layOut() {
    std::erase_if(slots_, [](Node* slot) {
        const bool isEmpty = slot->children().empty();
        if (isEmpty) slot->remove();
        return isEmpty;
    });
    for (Node* slot : slots_) {
        Node& row = rowIn(*slot);
        slot->setSize(row.layoutSize());
        slot->setVisible(row.isVisible());
        row.setPosition(slot->size().at(row.anchor()));
    }
    const bool upright = options_.direction != ScrollDirection::Horizontal;
    const Size view = this->view().size();
    const Size before = content().size();
    const Size now = layOutInLine(slots_, {upright ? Flow::Down : Flow::Right, options_.gap},
                                  upright ? view.width : view.height);
    content().setSize(now);
    // What is in sight keeps its place, unless rows have gone and leave a gap at the end.
    if (upright) shift({0, before.height - now.height});
    const Vec2 wanted = kept_ ? *kept_ + Vec2{0, view.height - now.height} : offset();
    if (kept_ || now.height < before.height || now.width < before.width) shift(withinEnds(wanted) - offset());
}
