#pragma once

#include "base/Data.h"
#include "engine/widgets/ScrollView.h"

#include <memory>
#include <vector>

/// What lies in a `ScrollViewLayer`.
class ScrollViewLayerItem : public Node {
public:
    explicit ScrollViewLayerItem(Data args) : args_(std::move(args)) {}
    const Data& getArgs() const { return args_; }

    virtual void onTouchEnd() {}
    virtual void onDoubleTouchEnd() {}

private:
    Data args_;
};

/// Items of one size in a row or a column. Tells a tap on one from two quick ones.
class ScrollViewLayer : public ScrollView {
public:
    explicit ScrollViewLayer(ScrollViewOptions options);

    using Item = ScrollViewLayerItem;
    /// With the padding between them and at both ends.
    void addItems(std::vector<std::unique_ptr<Item>> items, float padding = 0);
    void removeAllItems();
    const std::vector<Item*>& getItems() const { return items_; }
    /// The first item whose arguments have this value.
    Item* find(std::string_view key, const Data& value) const;
    /// That item comes first, as far as the end of the content allows; they count from 1.
    void scrollByIndex(int index, bool animated = false);

protected:
    /// Pulled far past the left end (-1) or the right end (1).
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
    float distance_ = 0;  ///< how far the finger has been, along the axis
    int tapped_ = 0;
};
