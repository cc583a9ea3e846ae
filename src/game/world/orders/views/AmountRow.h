#pragma once

#include "engine/layout/Layout.h"

#include <functional>

/// A row that picks an amount up to what there is: by a slider, or step by step. The owner decides what
/// becomes of a choice and shows the outcome.
class AmountRow : public Node {
public:
    AmountRow(const std::string& layout, int most, std::function<void(int amount)> choose);

    void show(int amount);
    Layout& page() const { return page_; }

private:
    Layout& page_;
    int most_;
    int shown_ = 0;
};
