#pragma once

#include "base/Registry.h"
#include "base/TypeName.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVColor.h"
#include "ui/widgets/QVLabel.h"

#include <memory>

/// What a tips window shows. It is built from the top down, and as high as its contents. Places count from
/// the left edge and from the height reached so far, downwards:
///
///     QueueTips::QueueTips(const QueueTips&) {
///         const float height = write("word_queue", QVColor::orange, {9, 10}).size().height;
///         skip(15 + height);
///         drawRule();
///     }
class TipsPanel : public Node {
public:
    /// Draws the background once the content is complete. `TipsRow` calls it.
    void finish();

protected:
    explicit TipsPanel(float width = 370) : width_(width) { body_ = &make<Node>(); }

    template <class T>
    T& put(std::unique_ptr<T> part, Vec2 place, Vec2 corner = anchor::leftTop) {
        T& added = body_->add(std::move(part), 1);
        added.align(corner, {place.x, -reached_ - place.y});
        return added;
    }
    /// Adds a label. If `width` is given, the text wraps at it.
    Label& write(Words text, Color color, Vec2 place, float width = 0);
    /// Adds a label whose right end is at `place`.
    Label& writeRight(Words text, Color color, Vec2 place);
    Label& writeMiddle(Words text, Color color, Vec2 middle);
    void drawRule(float width = 366);

    /// Moves the position for the following parts down by `height`.
    void skip(float height) { reached_ += height; }
    float width() const { return width_; }
    void setWidth(float width) { width_ = width; }

    /// Adds the icon and name of an item, with a rule below.
    Label& describe(const std::string& icon, Words name, float nameTop = 12);

    Node* body_;  ///< holds all parts, its origin at the panel's left top corner

private:
    float width_;
    float reached_ = 0;
};

struct TipsKind {
    std::unique_ptr<TipsPanel> (*make)(const ViewArguments& data);
    ViewArguments sample;
};
/// The panels by the names of their data.
using TipsPanels = Registry<TipsKind>;

/// Registers a panel, in its own source file, with sample data for the test that opens all of them:
///
///     const TipsRow<ItemTipsLayout> row{ItemTips{"PW2"}};
template <class Panel>
struct TipsRow : TipsPanels::Entry {
    template <class Data>
    explicit TipsRow(Data sample) : Entry(std::string(typeName<Data>()), {make<Data>, std::move(sample)}) {}

private:
    template <class Data>
    static std::unique_ptr<TipsPanel> make(const ViewArguments& data) {
        auto panel = std::make_unique<Panel>(data.as<Data>());
        panel->finish();
        return panel;
    }
};
