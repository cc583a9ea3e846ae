/*
 * Draws a row of buttons as page dots, of which the selected one marks the present page. build
 * makes them all anew from options_, whereas setCurPage only changes their selection.
 */
#include "ui/lists/QVPageBar.h"

#include "ui/widgets/DebugArea.h"

QVPageBar::QVPageBar(PageBarOptions options) : options_(std::move(options)) { build(); }

void QVPageBar::build() {
    removeChildren();
    // The pointers refer to the children just removed.
    dots_.clear();
    float left = 0, height = 0;
    for (int page = 1; page <= options_.max_page; ++page) {
        QVButton& dot = add(createButton(options_.btn));
        dot.setTouchable(false);
        dot.align(anchor::leftBottom, {left, 0});
        left += dot.size().width + options_.interval;
        height = dot.size().height;
        dots_.push_back(&dot);
    }
    // Takes off the gap after the last dot: three dots of 10 with gaps of 22 make 74, not 96.
    setSize({dots_.empty() ? 0 : left - options_.interval, height});
    if (options_.isDebug) showDebugArea(*this);
    setCurPage(options_.cur_page);
}

void QVPageBar::setCurPage(int page) {
    options_.cur_page = page;
    // A page without a dot leaves none selected.
    for (std::size_t i = 0; i < dots_.size(); ++i) dots_[i]->setIsSelected(int(i) + 1 == page);
}

void QVPageBar::setMaxPage(int pages) {
    if (pages == options_.max_page) return;
    options_.max_page = pages;
    build();
}
