#pragma once

#include "base/Data.h"
#include "engine/widgets/ScrollView.h"

#include <memory>
#include <vector>

/// An item of a `ScrollViewLayer`.
class ScrollViewLayerItem : public Node {
public:
    explicit ScrollViewLayerItem(Data args) : args_(std::move(args)) {}
    const Data& getArgs() const { return args_; }

    virtual void onTouchEnd() {}
    virtual void onDoubleTouchEnd() {}

private:
    Data args_;
};

/// Items of one size in a row or a column. It distinguishes taps from double taps.
class ScrollViewLayer : public ScrollView {
public:
    explicit ScrollViewLayer(ScrollViewOptions options);

    using Item = ScrollViewLayerItem;
    /// Adds items, with `padding` between them and at both ends.
    void addItems(std::vector<std::unique_ptr<Item>> items, float padding = 0);
    void removeAllItems();
    const std::vector<Item*>& getItems() const { return items_; }
    /// The first item whose arguments have this value.
    Item* find(std::string_view key, const Data& value) const;
    /// Scrolls the item, counted from 1, to the front of the view, as far as the content allows.
    void scrollByIndex(int index, bool animated = false);

protected:
    /// Called when the list is pulled far past its left end (-1) or its right end (1).
    virtual void waterfallHandle(int /*edge*/) {}

private:
    void finishTouch(const Touch& touch);
    void tap(int index);
    void showBar();

    ScrollViewOptions options_;
    std::vector<Item*> items_;
    float padding_ = 0;
    Node* bar_ = nullptr;
    double beganAt_ = 0, tappedAt_ = 0;
    float distance_ = 0;  ///< how far the finger has moved along the axis
    int tapped_ = 0;
};
