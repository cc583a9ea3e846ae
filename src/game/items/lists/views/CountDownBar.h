#pragma once

#include "ui/widgets/QVProgressBar.h"

/// Writes the seconds left on the bar and fills it by the share that has passed. It stays empty without a
/// total.
inline void showCountDown(QVProgressBar& bar, double left, double total) {
    bar.setTime(left);
    bar.updateSale(total > 0 ? static_cast<float>(1 - left / total) : 0);
}
