/*
 * Lays pages side by side and always comes to rest on one of them. After a drag, snap picks a
 * place and turnTo scrolls there; once the content settles, arrive makes it the present page,
 * places the pages again and emits turned. page_ is the page last at rest, and target_ the place
 * being scrolled to, which on a circle may be 0 or one past the last.
 */
#include "ui/lists/QVPageView.h"

#include <algorithm>
#include <utility>

static constexpr float snapTime = 0.3f;
static constexpr float quick = 10;

QVPageView::QVPageView(PageViewOptions options)
    : ScrollView({.size = options.size, .direction = ScrollDirection::Horizontal}), options_(options) {
    setGuard([this](const Touch& touch) {
        if (touch.phase == TouchPhase::Began) speed_ = 0;
        // The finger's way between two touch events, not a speed per second; quick is compared
        // with this.
        if (touch.phase == TouchPhase::Moved) speed_ = touch.point.x - touch.previous.x;
        return true;
    });
    ended.connect(scope(), [this](const Touch&) { snap(); });
    settled.connect(scope(), [this] { arrive(); });
}

void QVPageView::setPages(std::vector<std::unique_ptr<Node>> pages, int page) {
    content().removeChildren();
    pages_.clear();
    for (auto& each : pages) pages_.push_back(&content().add(std::move(each)));
    content().setSize({options_.size.width * float(pages_.size()), options_.size.height});
    // Without pages both limits become 0, since std::clamp needs a lower limit that is not above
    // the upper one.
    page_ = target_ = std::clamp(page, std::min(1, getMaxPage()), getMaxPage());
    placePages();
}

void QVPageView::setDataAndReload(const Data& table, int page, const ViewEntry::Before& before) {
    std::vector<std::unique_ptr<Node>> pages;
    for (const ViewEntry& entry : ViewEntry::of(table, before))
        if (auto made = create_ ? create_(entry) : nullptr) pages.push_back(std::move(made));
    setPages(std::move(pages), page);
}

bool QVPageView::hasNeighbour(int step) const {
    const int place = page_ + step;
    return (place >= 1 && place <= getMaxPage()) || (options_.bCirc && getMaxPage() > 1);
}

/// After a drag. To which side follows from where the page stands, not from the last flick.
void QVPageView::snap() {
    if (pages_.empty()) return;
    // Positive when the content has moved right, towards the previous page.
    const float moved = offset().x - offsetOf(page_).x, half = view().width / 2;
    const float speed = isDrag() ? speed_ : 0;
    const bool turns = ((moved > half || speed > quick) && hasNeighbour(-1)) ||
                       ((-moved > half || -speed > quick) && hasNeighbour(1));
    const int side = moved > 0 ? -1 : 1;
    // The neighbour is checked again for side, because a flick the other way may be what set
    // turns.
    if (moved != 0) turnTo(turns && hasNeighbour(side) ? page_ + side : page_, snapTime);
}

void QVPageView::turnTo(int place, float seconds) {
    // Set before scrolling, as arrive compares the resting place with it.
    target_ = place;
    scrollTo(offsetOf(place), seconds);
}

/// The content has come to rest. When a touch stopped it on its way, the page comes back.
void QVPageView::arrive() {
    if (pages_.empty()) return;
    if (!isAt(offsetOf(target_))) return turnTo(page_, snapTime);
    // Wraps the places beyond the ends: of three pages, 0 becomes 3, 4 becomes 1, and 2 stays 2.
    const int pages = getMaxPage(), last = std::exchange(page_, (target_ + pages - 1) % pages + 1);
    placePages();
    // A page that merely came back is not reported.
    if (page_ != last) turned(page_);
}

/// The neighbours of the present page stand beside it, also around the ends of a circle.
void QVPageView::placePages() {
    const int pages = getMaxPage();
    for (int i = 1; i <= pages; ++i) {
        int place = i;
        // Needs more than two pages: with two, the last must stay at place 2 as the right
        // neighbour of page 1.
        if (options_.bCirc && pages > 2 && page_ == 1 && i == pages) place = 0;
        if (options_.bCirc && pages > 1 && page_ == pages && i == 1) place = pages + 1;
        Node& page = *pages_[i - 1];
        page.setPosition(page.size().at(page.anchor()) + Vec2{float(place - 1) * view().width, 0});
    }
    target_ = page_;
    // Moves in the same step as the pages, so going from place 4 back to 1 shows no jump.
    if (pages > 0) setOffset(offsetOf(page_));
}

void QVPageView::onPageChange(int step, bool animated) {
    // From page 1, two quick steps lead to 2 and then 3, although page_ is still 1. Steps beyond
    // either end are ignored, on a circle too.
    const int place = target_ + step;  // quick steps add up
    if (step != 0 && place >= 1 && place <= getMaxPage()) turnTo(place, animated ? snapTime : 0);
}
