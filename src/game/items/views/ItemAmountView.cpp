/*
 * Connects a count panel to the hooks of a dialog and sees that `done_` is called at most once,
 * with the count or, when the dialog is closed without one, with an empty value.
 */
#include "game/items/views/ItemAmountView.h"

#include <utility>

ItemAmountView::ItemAmountView(Words title, const char* layout, std::string id, ItemAmountChosen done)
    : QVCommonFrame({.title = std::move(title), .style = FRAME_STYLE::eMin}),
      id_(std::move(id)),
      done_(std::move(done)),
      layout_(layout) {}

void ItemAmountView::createBase() {
    panel_ = &content().make<ItemCountPanel>(layout_, id_, countOptions());
    panel_->changed.connect(scope(), [this](int count) { showCount(count); });
    panel_->confirmed.connect(scope(), [this](int count) { confirm(count); });
    bindParts();
    // The panel set its first count before `changed` was connected, so that count has to be shown
    // by hand.
    showCount(panel_->count());
}

void ItemAmountView::confirm(int count) {
    // `finish` clears `done_`, so a copy is taken first and called once the frame has closed.
    const auto done = done_;
    finish();
    if (done) done(count);
}

void ItemAmountView::onClose() {
    const auto done = std::exchange(done_, nullptr);
    QVCommonFrame::onClose();
    if (done) done({});
}

void ItemAmountView::finish() {
    done_ = nullptr;
    QVCommonFrame::onClose();
}
