#pragma once

#include "ui/screens/BaseView.h"

#include <functional>
#include <string>
#include <string_view>
#include <vector>

/// Views that lie on each other. A new one hides all below it that are of its own type or smaller.
class ViewStack {
public:
    explicit ViewStack(std::function<void(bool)> showBackground)
        : showBackground_(std::move(showBackground)) {}

    void open(const std::string& kind, BaseView& view);
    void close(BaseView& view);
    void closeAll();
    /// Returns the newest view of this kind, or null.
    BaseView* find(std::string_view kind) const;
    bool isEmpty() const { return entries_.empty(); }

private:
    struct Entry {
        std::string kind;
        Weak<BaseView> view;
    };
    void take(const BaseView& view);
    void uncover(BaseView::Type closed);

    std::function<void(bool)> showBackground_;
    std::vector<Entry> entries_;  ///< the newest last
};
