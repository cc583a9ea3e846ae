#pragma once

#include "ui/screens/ViewGroup.h"

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

/// The views of a scene of which there is one of each kind, open or hidden.
class ViewCache {
public:
    /// `showBackground` is called with false while a view covers the whole screen.
    explicit ViewCache(std::function<void(bool)> showBackground)
        : showBackground_(std::move(showBackground)) {}

    BaseView* find(std::string_view kind) const;
    void add(const std::string& kind, BaseView& view);
    /// Hides what the view covers and adds it to `opened`, even if it was open before.
    void open(BaseView& view);
    void remove(BaseView& view, bool destroy);
    void remove(std::string_view kind, bool destroy);
    void removeAll();
    void removeOpened();
    /// The open views, in the order in which they were opened.
    const std::vector<Weak<BaseView>>& opened() const { return opened_; }

private:
    bool holds(const BaseView& view) const;
    bool forget(const BaseView& view);
    void close(BaseView& view);

    std::function<void(bool)> showBackground_;
    std::map<std::string, Weak<BaseView>, std::less<>> views_;
    std::vector<Weak<BaseView>> opened_;
    ViewGroup groups_;
};
