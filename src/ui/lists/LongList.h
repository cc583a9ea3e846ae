#pragma once

#include "engine/widgets/ScrollView.h"

#include <deque>
#include <functional>
#include <memory>
#include <vector>

struct LongListOptions {
    Size size;  ///< of what is seen
    float gap = 0;
    float usualHeight = 100;  ///< counts for rows that haven't been made yet
};

/// A vertical list of any length, whose rows may differ in height. Only the rows in view exist; the others
/// are made when the player scrolls to them.
///
///     auto& list = area.make<LongList>(LongListOptions{.size = area.size()});
///     list.onCreateRow([this](int index) { return createLine(lines_[index]); });
///     list.reload(int(lines_.size()), LongList::Show::Bottom);
class LongList : public ScrollView {
public:
    /// Indexes count from 0.
    using CreateRow = std::function<std::unique_ptr<Node>(int index)>;
    /// What is in view after a reload. `Same` stays as far from the top as before.
    enum class Show { Top, Bottom, Same };

    explicit LongList(LongListOptions options);

    void onCreateRow(CreateRow create) { create_ = std::move(create); }
    /// Makes the rows in view anew; the list has `count` rows now.
    void reload(int count, Show show);
    /// Adds rows at the end, up to `count`, and leaves those in view as they are.
    void grow(int count);
    /// To be called when rows in view have changed their size. A list at its bottom stays there.
    void layOut();

    int rowCount() const { return int(heights_.size()); }
    /// Scrolls the row to the middle, as far as the ends of the list allow.
    void showRow(int index);
    /// Null for a row that is out of view.
    Node* row(int index) const;

private:
    float usualHeight() const;
    int end() const { return first_ + int(rows_.size()); }
    float topOfView() const;
    void setTopOfView(float top);
    void showBottom();
    void showAt(float offset);

    void fillView();
    bool addMissing();
    void startAt(float top);
    Node& create(int index);
    float measure(int index, const Node& row);
    void removeUnseen();
    void placeRows();
    void removeRows();

    LongListOptions options_;
    CreateRow create_;
    std::vector<float> heights_;  ///< of all rows, each with its gap
    float whole_ = 0;             ///< the sum of them
    std::deque<Node*> rows_;      ///< those in view
    int first_ = 0;               ///< the index of the first one
    float above_ = 0;             ///< the height of all rows before it
    float inView_ = 0;            ///< the height of those in view
    bool isFilling_ = false;
};
