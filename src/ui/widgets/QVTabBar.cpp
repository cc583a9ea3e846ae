/*
 * Lays tabs out in a scroll view, in a row or a column, and keeps one of them selected. `build`
 * makes each tab with `createTab`, and `select` shows the state with `showSelected`; a derived
 * class overrides both to change the look. Since they are virtual, the derived constructor has to
 * call `build` itself, after the `Empty` one. Taps and `setSelectIndex` share `select`, while
 * `wasTold_` decides whether `setSelectIndex` still emits.
 */
#include "ui/widgets/QVTabBar.h"

#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "ui/widgets/DebugArea.h"

#include <algorithm>
#include <utility>

namespace {

constexpr float gap = 2;

LabelOptions labelOf(const TabOptions& tab) {
    return tab.text.options({.color = QVColor::ricewhite, .align = Align::Centre});
}

void addImage(Node& tab, const TabOptions& options) {
    if (options.lbImg.empty()) return;
    tab.add(std::make_unique<Sprite>(options.lbImg), 2)
        .setPosition(tab.size().at(anchor::centre) + options.lbImgOffset);
}

}  // namespace

// `list_` is made from `options_`, which is declared before it and so is already filled.
QVTabBar::QVTabBar(Empty, TabBarOptions options)
    : options_(std::move(options)),
      list_(&make<ScrollView>(ScrollViewOptions{.size = options_.size, .direction = options_.direction})) {
    setSize(options_.size);
    if (options_.isDebug) showDebugArea(*this);
}

QVTabBar::QVTabBar(TabBarOptions options) : QVTabBar(Empty{}, std::move(options)) {
    build();
    setTabScrollEnabled(false);
}

void QVTabBar::build() {
    const bool isRow = options_.direction == ScrollDirection::Horizontal;
    float along = 0;
    for (const TabOptions& options : options_.data) {
        const int index = int(tabs_.size()) + 1;
        // With a `zorderDir` of -1 the orders are -1, -2 and so on, which puts earlier tabs on
        // top.
        Node& tab = list_->content().add(createTab(options, index), index * options_.zorderDir);
        const auto [width, height] = tab.size();
        // A column fills from the top: in a height of 300 the first tab of 45 has its bottom at
        // 255.
        const Vec2 corner = isRow ? Vec2{along, (size().height - height) / 2}
                                  : Vec2{(size().width - width) / 2, size().height - along - height};
        // Corners become positions through the tab's own anchor, so `createTab` may return nodes
        // with different anchors.
        tab.setPosition(corner + tab.size().at(tab.anchor()) + options_.offset);
        // Tabs 128 wide without an interval begin at 0, 130 and 260.
        along += (isRow ? width : height) + gap + options_.interval;
        tabs_.push_back(&tab);
    }
    if (isRow) {
        list_->content().setSize({std::max(along, size().width), size().height});
    } else {
        // The content begins at its bottom.
        const float height = std::max(along, size().height);
        // The tabs were placed for the height of the view. If they need 500 and the view has 300,
        // all move up by 200, so that the first stays at the top of the content.
        for (Node* tab : tabs_) tab->setPosition(tab->position() + Vec2{0, height - size().height});
        list_->content().setSize({size().width, height});
        list_->scrollToTop();
    }
    // A valid initial index uses up the one emission of `setSelectIndex` while nobody can be
    // connected yet; 0 leaves it for later.
    setSelectIndex(options_.index);
}

std::unique_ptr<Node> QVTabBar::createTab(const TabOptions& options, int index) {
    ButtonOptions look{.images = options.images, .textOffset = options.textOffset};
    if (!options.text.isEmpty()) look.text = labelOf(options);
    auto tab = createButton(std::move(look));
    tab->onClicked([this, index] { onTabBtnClicked(index); });
    addImage(*tab, options);
    return tab;
}

// The cast holds because `createTab` of this class makes buttons; a class that makes other nodes
// must override this, too.
void QVTabBar::showSelected(Node& tab, bool selected) { static_cast<QVButton&>(tab).setIsSelected(selected); }

void QVTabBar::select(int index) {
    index_ = index;
    // An index without a tab, such as 0, deselects them all.
    for (std::size_t i = 0; i < tabs_.size(); ++i) showSelected(*tabs_[i], int(i) + 1 == index);
}

void QVTabBar::setSelectIndex(int index) {
    select(index);
    // The range is tested first, so an index without a tab doesn't use up the emission.
    if (index > 0 && index <= int(tabs_.size()) && !std::exchange(wasTold_, true)) tabClicked(index);
}

void QVTabBar::onTabBtnClicked(int index) {
    if (!touchEnabled_ || index == index_) return;
    select(index);
    // Set before emitting, so that a listener calling `setSelectIndex` doesn't cause a second
    // emission.
    wasTold_ = true;
    tabClicked(index);
}

void QVTabBar::reInitParams() {
    // With 0 here a tap on the formerly selected tab counts again. The tabs keep their look until
    // the next selection.
    index_ = 0;
    wasTold_ = false;
}

// --- Stretched tabs

QVTabBarEx::QVTabBarEx(TabBarOptions options)
    : QVTabBar(Empty{}, std::move(options)), width_(options_.itemWidth) {
    // Has to be finished before `build`, whose `createTab` uses `width_`. A text 140 wide makes
    // every tab 150.
    for (const TabOptions& tab : options_.data) {
        if (tab.text.isEmpty()) continue;
        LabelOptions line = labelOf(tab);
        line.box = {};
        width_ = std::max(width_, Label::measure(line).width + 10);
    }
    build();
    // Five tabs of 128 need 640, so they scroll in a view of 600.
    setTabScrollEnabled(size().width <= width_ * float(options_.data.size()));
}

std::unique_ptr<Node> QVTabBarEx::createTab(const TabOptions& options, int index) {
    auto tab = std::make_unique<Node>();
    tab->setSize({width_, size().height - 1});
    // These must be the first children, normal before pressed: `showSelected` finds them by
    // position.
    for (const std::string& image : {options.images.normal, options.images.pressed})
        tab->make<NineSlice>(image, tab->size(), options.rect).setPosition(tab->size().at(anchor::centre));
    // Here a picture takes the place of the label.
    if (options.lbImg.empty() && !options.text.isEmpty())
        tab->add(createLabel(labelOf(options)), 2)
            .align(anchor::centre, tab->size().at(anchor::centre) + options.textOffset);
    addImage(*tab, options);
    tab->onTap([this, index] { onTabBtnClicked(index); });
    tab->setSwallows(false);
    return tab;
}

void QVTabBarEx::showSelected(Node& tab, bool selected) {
    tab.children()[0]->setVisible(!selected);
    tab.children()[1]->setVisible(selected);
}
