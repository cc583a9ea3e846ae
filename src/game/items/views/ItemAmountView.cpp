#include "game/items/views/ItemAmountView.h"

#include "ui/icons/QVIcons.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>
#include <utility>

ItemAmountView::ItemAmountView(Words title, const char* layout, std::string id, ItemAmountChosen done)
    : QVCommonFrame({.title = std::move(title), .style = FRAME_STYLE::eMin}),
      id_(std::move(id)),
      done_(std::move(done)),
      layout_(layout) {}

void ItemAmountView::createBase() {
    range_ = range();
    page_ = &content().add(Layout::load(layout_));
    page_->part("iconPlace").add(createIcon({.id = id_})).align(anchor::centre, {});
    button_ = &page_->part<QVButton>("btnOk").onClicked([this] { confirm(count_); });
    bindParts();

    slider_ = &page_->part("sliderPlace")
                   .make<QVSliderBar>(SliderInfo{.interval = double(range_.step),
                                                 .maxNum = double(range_.most),
                                                 .num = double(range_.first),
                                                 .minNum = double(range_.least),
                                                 .callback = [this](QVSliderBar&, double value) {
                                                     if (slider_) setCount(int(value));
                                                 }});
    slider_->setNumVisible(false);
    setCount(range_.first);
}

void ItemAmountView::setCount(int count) {
    count_ = range_.most < range_.least ? 0 : std::clamp(count, range_.least, range_.cap);
    slider_->setBarValueNoCallBack(count_);
    slider_->setAddButtonEnabled(count_ < range_.cap);
    button_->setIsEnabled(count_ > 0);
    showCount(count_);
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
