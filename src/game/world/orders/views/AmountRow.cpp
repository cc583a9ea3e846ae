/*
 * Offers amounts from 0 to `most` and passes each wish to `choose` without changing its own
 * display. The owner answers by calling show, which also sets the amount that the next step counts
 * from.
 */
#include "game/world/orders/views/AmountRow.h"

#include "base/Text.h"
#include "engine/text/Label.h"
#include "engine/widgets/Slider.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>
#include <cmath>

AmountRow::AmountRow(const std::string& layout, int most, std::function<void(int amount)> choose)
    : page_(add(Layout::load(layout))), most_(most) {
    setSize(page_.size());
    // One tap moves a hundredth of the whole, but at least 1: for 2500 it is 25, for 40 it is 1.
    const int step = std::max(1, most / 100);
    page_.part<QVButton>("btnLess").onClicked([=, this] { choose(std::max(0, shown_ - step)); });
    page_.part<QVButton>("btnMore").onClicked([=, this] { choose(std::min(most_, shown_ + step)); });
    page_.part<Slider>("slider").changed.connect(
        scope(), [=, this](float share) { choose(int(std::lround(share * float(most_)))); });
    show(0);
}

void AmountRow::show(int amount) {
    shown_ = amount;
    page_.part<Label>("count").setText(Finished{text::of(amount, " / ", most_)});
    // An empty row would divide by zero, so its slider rests at 0.
    page_.part<Slider>("slider").setValue(most_ > 0 ? float(amount) / float(most_) : 0);
    page_.part<QVButton>("btnLess").setIsEnabled(amount > 0);
    page_.part<QVButton>("btnMore").setIsEnabled(amount < most_);
}
