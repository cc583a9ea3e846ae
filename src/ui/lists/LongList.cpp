#include "ui/lists/LongList.h"

#include "engine/layout/LayoutKind.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <numeric>

template <>
Fields<LongListOptions> fieldsOf() {
    return {{"size", &LongListOptions::size, required},
            {"gap", &LongListOptions::gap},
            {"usualHeight", &LongListOptions::usualHeight}};
}

namespace {

const LayoutKind<LongList, LongListOptions> kind("longList");

constexpr float backSeconds = 0.2f;

}  // namespace

LongList::LongList(LongListOptions options) : ScrollView({.size = options.size}), options_(options) {
    moved.connect(scope(), [this] { fillView(); });
    // A glide aims at an end that may lie elsewhere once the rows on its way have been measured.
    settled.connect(scope(), [this] {
        if (const Vec2 rest = withinEnds(offset()); rest != offset()) scrollTo(rest, backSeconds);
    });
}

float LongList::usualHeight() const { return std::ceil(options_.usualHeight + options_.gap); }

void LongList::reload(int count, Show show) {
    const float top = topOfView();
    removeRows();
    if (show != Show::Same) heights_.clear();
    heights_.resize(std::size_t(count), usualHeight());
    whole_ = std::accumulate(heights_.begin(), heights_.end(), 0.0f);
    content().setSize({view().width, whole_});
    if (show == Show::Bottom)
        showBottom();
    else
        setTopOfView(show == Show::Same ? top : 0);
}

void LongList::grow(int count) {
    if (rowCount() == 0) return reload(count, Show::Top);
    const float added = usualHeight() * float(count - rowCount());
    heights_.resize(std::size_t(count), usualHeight());
    whole_ += added;
    content().setSize({view().width, whole_});
    shift({0, -added});
    fillView();
}

void LongList::showRow(int index) {
    const auto show = [&] {
        const float above = std::accumulate(heights_.begin(), heights_.begin() + index, 0.0f);
        setTopOfView(above - (view().height - heights_[std::size_t(index)]) / 2);
    };
    show();
    show();  // the rows around it have been measured now
}

void LongList::layOut() {
    const bool wasAtBottom = isAtBottom();
    const float top = topOfView();
    inView_ = 0;
    for (int index = first_; index < end(); ++index) {
        measure(index, *row(index));
        inView_ += heights_[std::size_t(index)];
    }
    wasAtBottom ? showBottom() : setTopOfView(top);
}

Node* LongList::row(int index) const {
    return index >= first_ && index < end() ? rows_[std::size_t(index - first_)] : nullptr;
}

// --- Places are told by their distance from the top of the content

float LongList::topOfView() const {
    const float most = std::max(whole_ - view().height, 0.0f);
    return std::clamp(offset().y + whole_ - view().height, 0.0f, most);
}

void LongList::setTopOfView(float top) { showAt(top + view().height - whole_); }

/// The rows may turn out to be higher than expected.
void LongList::showBottom() {
    do showAt(std::numeric_limits<float>::max());
    while (!isAtBottom());
}

void LongList::showAt(float offset) {
    setOffset(withinEnds({this->offset().x, offset}));
    fillView();
    // The rows may turn out to be lower than expected.
    setOffset(withinEnds(this->offset()));
}

// --- The rows in view

void LongList::fillView() {
    if (isFilling_ || heights_.empty() || !create_) return;
    isFilling_ = true;
    while (addMissing()) {
    }
    removeUnseen();
    placeRows();
    isFilling_ = false;
}

/// Makes one row at most: its height may change what is in view.
bool LongList::addMissing() {
    const float top = topOfView(), bottom = top + view().height;
    if (rows_.empty() || above_ >= bottom || above_ + inView_ <= top) {
        startAt(top);
    } else if (first_ > 0 && above_ > top) {
        // It grows upwards, away from the rows below it.
        Node& row = create(first_ - 1);
        above_ -= heights_[std::size_t(--first_)];
        measure(first_, row);
        inView_ += heights_[std::size_t(first_)];
        rows_.push_front(&row);
    } else if (end() < rowCount() && above_ + inView_ < bottom) {
        const int index = end();
        Node& row = create(index);
        const float grown = measure(index, row);
        inView_ += heights_[std::size_t(index)];
        rows_.push_back(&row);
        shift({0, -grown});
    } else {
        return false;
    }
    return true;
}

void LongList::startAt(float top) {
    removeRows();
    const bool fromBottom = top > 0 && top + view().height >= whole_;
    if (fromBottom) {
        first_ = rowCount() - 1;
        above_ = whole_ - heights_.back();
    } else {
        while (above_ + heights_[std::size_t(first_)] <= top) above_ += heights_[std::size_t(first_++)];
    }
    Node& row = create(first_);
    const float grown = measure(first_, row);
    inView_ = heights_[std::size_t(first_)];
    rows_.push_back(&row);
    if (!fromBottom) shift({0, -grown});
}

/// A row that isn't made leaves a gap of one point.
Node& LongList::create(int index) {
    auto row = create_(index);
    return content().add(row ? std::move(row) : std::make_unique<Node>());
}

/// Returns by how much the row is higher than it was reckoned. Whole points add up without errors.
float LongList::measure(int index, const Node& row) {
    float& height = heights_[std::size_t(index)];
    const float grown = std::max(std::ceil(row.layoutSize().height + options_.gap), 1.0f) - height;
    height += grown;
    whole_ += grown;
    content().setSize({view().width, whole_});
    return grown;
}

void LongList::removeUnseen() {
    const float top = topOfView(), bottom = top + view().height;
    while (rows_.size() > 1 && above_ + heights_[std::size_t(first_)] <= top) {
        rows_.front()->remove();
        rows_.pop_front();
        inView_ -= heights_[std::size_t(first_)];
        above_ += heights_[std::size_t(first_++)];
    }
    while (rows_.size() > 1 && above_ + inView_ - heights_[std::size_t(end() - 1)] >= bottom) {
        inView_ -= heights_[std::size_t(end() - 1)];
        rows_.back()->remove();
        rows_.pop_back();
    }
}

void LongList::placeRows() {
    float y = whole_ - above_;
    for (std::size_t i = 0; i < rows_.size(); ++i) {
        rows_[i]->align(anchor::leftTop, {0, y});
        y -= heights_[std::size_t(first_) + i];
    }
}

void LongList::removeRows() {
    content().removeChildren();
    rows_.clear();
    first_ = 0;
    above_ = inView_ = 0;
}
