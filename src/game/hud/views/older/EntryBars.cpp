/*
 * Lays out six bars of icons and folds two of them, the more panel up and down and the bottom bar
 * sideways. The constructor reads each bar's configuration into configs_ and makes the icons;
 * update() filters that stored configuration again and rebuilds one bar. Folds run as actions
 * tagged `moving`, and taps on the fold buttons do nothing while one is under way. The top bar is
 * placed anew after each rebuild, since the other top bar may reach into its way.
 */
#include "game/hud/views/older/EntryBars.h"

#include "game/hud/views/older/ItemUIView.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

constexpr float side = ItemUILayout::side;
constexpr int moving = 1;  // the tag of a fold; taps wait until it is over
constexpr float moreRowHeight = 145;

struct Grid {
    int firstRow, laterRows;  ///< how many icons they hold
    float margin = 0;         ///< after the longest row
};
// More than a row is meant to hold, so that up to 99 icons stay side by side.
constexpr int any = 99;
const std::map<std::string, Grid> grids = {
    {"top", {any, any}}, {"topMore", {3, any, 5}}, {"bottom", {any, any, 5}},
    {"more", {5, 5}},    {"left", {1, 1}},         {"right", {1, 1}},
};

}  // namespace

EntryBars::EntryBars(const Toggles& toggles, float topInset) : page_(add(Layout::load("olderBars.layout"))) {
    Node& topMore = page_.part("topMoreBar");
    topMore.setPosition(topMore.position() - Vec2{0, topInset});
    // Heights grow upwards, so this is the lower of the two, taken after the inset has moved the
    // other bar down.
    topHeight_ = std::min(page_.part("topBar").position().y, topMore.position().y);
    // Taken while the panel is folded. Folds count from this height and not from the present one,
    // so they don't drift.
    moreHeight_ = page_.part("moreBar").position().y;

    for (const auto& [bar, grid] : grids) {
        // This is a reference into configs_: the toggles set below must land in the stored
        // entries, or update() would rebuild the icons without them.
        auto& config = configs_[bar] = UIViewHelp::getCfgByDir(bar);
        for (MainUIFunctionEntry& entry : config.entries)
            if (bar == "left" && toggles.contains(entry.flag)) entry.fun = toggles.at(entry.flag);
        createScrollList(bar, UIViewHelp::filterCfgTb(config.entries));
    }
    page_.part<QVButton>("btnReduceMore").onClicked([this] {
        if (!page_.part("moreBar").isActing(moving)) moveMore(!isMoreOut_);
    });
    page_.part<QVButton>("btnReduceBottom").onClicked([this] { foldBottom(); });
}

void EntryBars::update(const std::string& bar) {
    createScrollList(bar, UIViewHelp::filterCfgTb_2(configs_.at(bar).entries));
    // A refill may change the panel's height, so an open panel is folded back to its fixed resting
    // height.
    if (bar == "more") reduceMoreButton();
}

void EntryBars::createScrollList(const std::string& bar, const UIViewHelp::Entries& shown) {
    const Grid& grid = grids.at(bar);
    const int count = int(shown.size());
    const int later = std::max(count - grid.firstRow, 0);
    // The division rounds up. Twelve icons in "more" leave 7 for later rows: 1 + (7 + 4) / 5 = 3
    // rows of 5 columns. An empty bar gets 0 rows and 0 columns.
    const int rows = std::min(count, 1) + (later + grid.laterRows - 1) / grid.laterRows;
    const int columns = std::max(count - later, std::min(later, grid.laterRows));

    Node& list = page_.part(bar + "Bar");
    list.removeChildren();
    list.setSize({float(columns) * side + grid.margin, float(rows) * side});
    for (int index = 0; index < count; ++index) {
        // Rows fill from the top while y counts from the bottom. Of twelve icons in "more", index
        // 7 is 2 beyond the first row: row 1, column 2, at a height of 3 - 1 - 1 = 1 side.
        const int beyond = index - grid.firstRow;
        const int row = beyond < 0 ? 0 : 1 + beyond / grid.laterRows;
        const int column = beyond < 0 ? index : beyond % grid.laterRows;
        list.make<ItemUIView>(shown[std::size_t(index)])
            .setPosition({float(column) * side, float(rows - 1 - row) * side});
    }
    placeTopBar();
}

/// Below those icons of the other top bar that a narrow screen puts in its way.
void EntryBars::placeTopBar() {
    Node& top = page_.part("topBar");
    const Node& other = page_.part("topMoreBar");
    // Icon boxes are relative to their bar, and this corner makes them comparable with the top
    // bar. Only icons that reach past its left edge push it down, to the lowest of their lower
    // edges.
    const Vec2 corner = other.box().origin();
    float height = topHeight_;
    for (const auto& icon : other.children())
        if (corner.x + icon->box().right() > top.box().x) height = std::min(height, corner.y + icon->box().y);
    top.setPosition({top.position().x, height});
}

std::optional<EntryBars::IconPos> EntryBars::getIconPos(std::string_view key) const {
    for (const auto& [bar, config] : configs_)
        if (const auto found = std::ranges::find(config.keys, key); found != config.keys.end())
            return IconPos{bar, int(found - config.keys.begin()) + 1};
    return {};
}

// --- Folds

void EntryBars::reduceMoreButton() {
    if (isMoreOut_) moveMore(false);
}

/// The panel rises from behind the bottom bar until its lowest row is clear of it.
void EntryBars::moveMore(bool out, std::function<void()> then) {
    // The state changes as the fold starts, whereas isBottomFolded_ changes when its fold ends.
    isMoreOut_ = out;
    const std::string look = out ? "btn_fold" : "btn_expension";
    auto& button = page_.part<QVButton>("btnReduceMore");
    button.setImage(PushButton::State::Normal, look + "_normal.png");
    button.setImage(PushButton::State::Pressed, look + "_press.png");

    Node& panel = page_.part("moreBar");
    // One row rises by 145 and each further row adds a side. The maximum keeps an empty panel,
    // whose height is 0, from giving a shorter way.
    const float way = moreRowHeight + std::max(panel.size().height - side, 0.0f);
    panel.run(
        act::sequence({act::show(), act::moveTo(0.3f, {panel.position().x, moreHeight_ + (out ? way : 0)}),
                       act::call([&panel, out, then = std::move(then)] {
                           panel.setVisible(out);
                           if (then) then();
                       })}),
        moving);
}

void EntryBars::addReduceBottom() {
    constexpr float beforeBar = 192;
    Node& button = page_.part("btnReduceBottom");
    // The place is worked out from the unfolded bar, so later calls must not shift a button that
    // is already in use.
    if (button.isVisible()) return;
    button.setPosition({page_.part("bottomBar").box().x - beforeBar, button.position().y});
    button.setVisible(true);
}

void EntryBars::foldBottom() {
    if (page_.part("bottomBar").isActing(moving) || page_.part("moreBar").isActing(moving)) return;
    bottomFolding(!isBottomFolded_);
    // An open more panel folds first, and the bottom bar follows only when that is over. On the
    // way back there is nothing to wait for.
    isMoreOut_ && !isBottomFolded_ ? moveMore(false, [this] { moveBottom(); }) : moveBottom();
}

void EntryBars::moveBottom() {
    Node& bar = page_.part("bottomBar");
    Node& button = page_.part("btnReduceBottom");
    // The way is the bar's width plus one side, to the right when folding and back by the same
    // amount. The mark and the button share the move, so they travel with the bar.
    const Action move = act::moveBy(0.7f, {(bar.size().width + side) * (isBottomFolded_ ? -1.0f : 1.0f), 0});
    page_.part("foldMark").run(move);
    button.run(move);
    bar.run(act::sequence({act::show(), move, act::call([this, &bar, &button] {
                               // Switched only at the end, because the direction above and the
                               // signal in foldBottom() are both derived from the state before the
                               // move.
                               isBottomFolded_ = !isBottomFolded_;
                               bar.setVisible(!isBottomFolded_);
                               button.setScale({isBottomFolded_ ? -1.0f : 1.0f, 1});
                           })}),
            moving);
}
