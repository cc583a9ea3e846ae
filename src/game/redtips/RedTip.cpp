/*
 * Stores a count, tells listeners, and carries each change up the chain of totals.
 */
#include "game/redtips/RedTip.h"

#include "game/redtips/RedTips.h"

void RedTip::bind(const Scope& owner, const std::function<void(int)>& listener) {
    written_.connect(owner, listener);
    listener(count_);
}

void RedTip::write(int count, bool isSum) {
    if (!gRedTips || !gRedTips->hasLord()) return;
    // A part going from 2 to 3 under a total of 5 writes 3 there, then 6.
    if (total_) total_->write(total_->count_ - count_, false);
    count_ = count;
    if (total_) total_->write(total_->count_ + count, true);
    written_(count);
    if (tell_ && (isSum || tells_ == Tells::EveryWrite)) tell_();
}
