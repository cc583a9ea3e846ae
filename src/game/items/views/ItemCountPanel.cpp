/*
 * Keeps one count for the slider, the button and the labels of a layout. Whatever moves the count
 * goes through `setCount`, which brings it into the range, updates the parts and then emits
 * `changed`. The button emits `confirmed` with the count that was settled last.
 */
#include "game/items/views/ItemCountPanel.h"

#include "base/Text.h"
#include "core/language/LangManager.h"
#include "core/tables/ItemTable.h"
#include "engine/layout/LayoutBox.h"
#include "ui/icons/QVIcons.h"
#include "ui/widgets/QVButton.h"
#include "ui/widgets/QVSliderBar.h"

#include <algorithm>
#include <utility>

ItemCountPanel::ItemCountPanel(const char* layout, const std::string& id, ItemCountOptions options)
    : options_(std::move(options)), page_(add(Layout::load(layout))) {
    IconOptions look;
    if (options_.showsTips) look.tips = ShowTips{};
    auto& icon = page_.part("iconPlace").add(createIcon({.id = id}, look));
    icon.align(anchor::centre, {});
    if (options_.units) icon.data().num = *options_.units;
    if (page_.find("name")) page_.part<Label>("name").setText(item::getNameById(id));
    if (options_.priceOf) setCaption("priceLine", "word_price2");
    if (options_.countCaption) setCaption("countLine", options_.countCaption);
    page_.part<QVButton>("btnOk").onClicked([this] { confirmed(count_); });

    slider_ = &page_.part("sliderPlace")
                   .make<QVSliderBar>(SliderInfo{.interval = double(options_.step),
                                                 .maxNum = double(options_.most),
                                                 .minNum = double(options_.least),
                                                 .callback = [this](QVSliderBar&, double value) {
                                                     // The slider may call back while it is being made,
                                                     // when `slider_` is still null and `setCount` would
                                                     // use it. Such a call is dropped, and the first
                                                     // count is set below.
                                                     if (slider_) setCount(int(value));
                                                 }});
    slider_->setNumVisible(options_.showsNumber);
    if (options_.showsNumber) slider_->setPosition({-60, 0});
    setCount(options_.first);
}

// The caption's width changes with its text, so the line is laid out again after it is set.
void ItemCountPanel::setCaption(const char* line, const char* key) {
    page_.part<Label>(text::of(line, ".caption")).setText(_TC(key));
    page_.part<LayoutBox>(line).layOut();
}

void ItemCountPanel::setCount(int count) {
    const int cap = options_.cap.value_or(options_.most);
    // A cap below `least` leaves nothing to pick and gives 0; `std::clamp` must not be called with
    // such a range. With `least` 1, `most` 10 and a cap of 3, a slider moved to 7 gives 3, and the
    // thumb is put back there.
    count_ = cap < options_.least ? 0 : std::clamp(count, options_.least, cap);
    // Setting the value that the slider has would pull the thumb from under the finger.
    if (slider_->getNum() != count_) slider_->setBarValueNoCallBack(count_);
    // The slider's own end is `most`, so its add button has to be stopped at the cap here.
    slider_->setAddButtonEnabled(count_ < cap);
    page_.part<QVButton>("btnOk").setIsEnabled(count_ > 0 || options_.confirmsNone);
    if (page_.find("count"))
        page_.part<Label>("count").setText(Finished{text::of(count_, "/", options_.most)});
    if (options_.priceOf) page_.part<Label>("price").setText(Finished{text::of(options_.priceOf(count_))});
    // Emitted even if the count is the same as before, which lets a text field replace what was
    // typed. A listener that calls `setCount` each time would never come to an end.
    changed(count_);
}
