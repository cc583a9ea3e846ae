/*
 * Draws two talent trees into one scrolled grid and lets the player raise or reset levels that
 * live in this view alone. The nodes and their links are built once; from then on levels_ and
 * points_ are the state that is drawn. A tap on a talent opens a panel, whose button changes
 * levels_ and then redraws both the trees and the panel. Nodes are found again by talent id, so
 * they must be created before the first redraw.
 */
#include "core/language/LangManager.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/ColorLayer.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/ScrollView.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/talent/TalentMessages.h"
#include "game/lord/talent/TalentTable.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <numbers>

namespace {

constexpr Vec2 gridStep{210, 240};
// Added to the height of the grid so that the first row fits: with 7 rows the content is 6 * 240 +
// 213 = 1653 high.
constexpr float firstRowDepth = 213;  // from the top of the trees to the bottom of their first row
constexpr Size linkInRow{10, 110}, linkBetweenRows{10, 70};
constexpr const char *closedLink = "genius_connect_line.png", *openLink = "genius_connect_line_blue.png";
constexpr float detailShade = 125;
constexpr int pointsAfterReset = 100;
constexpr int panelOrder = 10;

/// Only a talent with links is ever locked. The second tree has them in its own two columns alone.
bool hasLinks(const Talent& talent, const TalentRow& first) {
    return !first.need_tech.empty() && (talent.type == 1 || talent.x == 3 || talent.x == 4);
}

/// A line across the gap between a talent and each one that it needs.
void createLinks(Layout& node, const Talent& talent, const TalentRow& first) {
    // The negative order keeps the lines behind the talent's own parts.
    Node& links = node.add(std::make_unique<Node>(), -1);
    links.setName("links");
    links.setPosition(node.part("ground").position());
    for (const auto& [id, level] : first.need_tech) {
        const Talent* needed = talents::getConfigById(id);
        if (!needed) continue;
        // Points from the talent to the needed one. Rows count downwards while positions grow
        // upwards, so y is subtracted the other way round: a talent at column 2, row 2 that needs
        // the one at column 1, row 1 gives (-210, 240).
        const Vec2 way{gridStep.x * float(needed->x - talent.x), gridStep.y * float(talent.y - needed->y)};
        auto& line = links.make<NineSlice>(closedLink, needed->y == talent.y ? linkInRow : linkBetweenRows);
        line.setName("to" + id);
        line.setPosition(way * 0.5f);
        // The arguments are swapped to measure the angle clockwise from upright: (0, 240) gives 0,
        // (210, 0) gives 90 and (-210, 240) about -41 degrees.
        line.setRotation(std::atan2(way.x, way.y) * 180 / std::numbers::pi_v<float>);
    }
}

Finished effectLine(const char* caption, const std::string& id, double share) {
    return {text::of(_T(caption), _T("genius_effect_" + id, text::of(share * 100, "%")))};
}

/// A talent tree on sample data. Levels rise without points or requirements, and the server is told nothing.
class LordGeniusView : public QVCommonFrame {
public:
    LordGeniusView()
        : QVCommonFrame({.title = "lord_talents_1", .style = FRAME_STYLE::eBig, .hasBackground = false}) {}

private:
    void createBase() override {
        page_ = &content().add(Layout::load("lordGeniusTrees.layout"));
        page_->part("pointIcon").onTap([this] { showPointTip(); });
        page_->part<QVButton>("resetBtn").onClicked([this] { offerReset(); });
        createTrees(page_->part<ScrollView>("trees"));
        redraw();
    }

    void createTrees(ScrollView& trees) {
        int rows = 1;
        for (const auto& [id, talent] : talents::getAllConfigs()) rows = std::max(rows, talent.y);
        const float lowest = gridStep.y * float(rows - 1);
        trees.content().setSize({trees.size().width, lowest + firstRowDepth});
        for (const int tree : {1, 2})
            for (const auto& [id, talent] : talents::getAllConfigs()) {
                if (talent.type != tree) continue;
                // An upper talent covers the ends of the links that come from below.
                Layout& node = trees.content().add(Layout::load("lordGeniusNode.layout"), rows - talent.y);
                node.setName(id);
                // Row 1 lies highest: with 7 rows its y is 1440, and row 7 has 0.
                node.setPosition(
                    {gridStep.x * float(talent.x - 1), lowest - gridStep.y * float(talent.y - 1)});
                const TalentRow& first = talents::getConfigByIdLv(id, 0);
                // showLinks makes the same test, so it looks for links only where they were made.
                if (hasLinks(talent, first)) createLinks(node, talent, first);
                node.onTap([this, id = id] { showDetail(id); });
            }
        trees.scrollToTop();
    }

    // A talent without an entry stands at level 0, and asking adds no entry.
    int levelOf(const std::string& id) const { return levels_.contains(id) ? levels_.at(id) : 0; }

    void redraw() {
        page_->part<Label>("pointNum").setText(Finished{text::of(points_)});
        for (const auto& [id, talent] : talents::getAllConfigs()) {
            // A talent of another type than 1 or 2 has no node and is passed over.
            auto* node = dynamic_cast<Layout*>(page_->find("trees." + id));
            if (!node) continue;
            showTalent(*node, id, text::of(id, " "));
            showLinks(*node, talent, talents::getConfigByIdLv(id, 0));
        }
    }

    void showTalent(Layout& node, const std::string& id, const std::string& prefix) const {
        const int level = levelOf(id), top = talents::getConfigById(id)->maxLv;
        node.part<Label>("genius_name").setText(Finished{text::of(prefix, _T("genius_name_" + id))});
        node.part<Sprite>("genius_icon").setPicture(talents::getConfigByIdLv(id, 0).pic_key + ".png");
        node.part<Label>("numLabel").setText(Finished{text::of(level, "/", top)});
        // Level 2 of 5 fills 0.4 of the bar; a top of 0 is taken as 1 to avoid dividing by zero.
        node.part("progress_bar").setScale({float(level) / float(std::max(top, 1)), 1});
        node.part("maxFrames").setVisible(level >= top);
        node.part("yellowFrame").setVisible(level < top);
    }

    void showLinks(Layout& node, const Talent& talent, const TalentRow& first) const {
        if (!hasLinks(talent, first)) return;
        // One state for every line of the talent: if it needs two others and one of them is a
        // level short, both lines stay closed and the lock stays on.
        const bool isOpen = std::ranges::all_of(
            first.need_tech, [this](const auto& need) { return levelOf(need.first) >= need.second; });
        // The cast relies on createLinks, which puts nothing but NineSlice nodes under "links".
        for (const auto& line : node.part("links").children())
            static_cast<NineSlice&>(*line).setPicture(
                engine().pictures().get(isOpen ? openLink : closedLink));
        for (const char* part : {"lock", "icon_mask"}) node.part(part).setVisible(!isOpen);
    }

    /// Lays a panel over the whole screen. A touch beside it removes both.
    Layout& showPanel(const char* layout, float shade) {
        // The panel is a child of the layer, so removing panel.parent() takes away both, and the
        // returned reference holds only until then.
        const Size screen = engine().screen();
        auto& layer = add(std::make_unique<ColorLayer>(QVColor::black, screen), panelOrder);
        layer.align(anchor::centre, size().at(anchor::centre));
        layer.setOpacity(shade);
        layer.onTap([&layer] { layer.remove(); });
        Layout& panel = layer.add(Layout::load(layout));
        panel.align(anchor::centre, screen.at(anchor::centre));
        return panel;
    }

    void showPointTip() {
        // A shade of 0 leaves the screen undarkened. The number is set once, at opening, as redraw
        // does not reach this panel.
        showPanel("pointTipNode.layout", 0).part<Label>("numLabel").setText(Finished{text::of(points_)});
    }

    void offerReset() {
        Layout& panel = showPanel("geniusResetNode.layout", detailShade);
        panel.part<FrameLayout>("frame").closeButton().onClicked([&panel] { panel.parent()->remove(); });
        panel.part<QVButton>("useBtn").onClicked([this, &panel] {
            points_ = pointsAfterReset;
            // No entries means level 0 throughout, so the redraw locks the talents again whose
            // needs are above 0.
            levels_.clear();
            redraw();
            panel.parent()->remove();
        });
    }

    void showDetail(const std::string& id) {
        Layout& panel = showPanel("geniusDetailNode.layout", detailShade);
        panel.onTap([] {});  // keeps the layer below from closing it
        panel.part<Label>("descLabel").setText(_T("genius_describe_" + id));
        panel.part("pointIcon").onTap([this] { showPointTip(); });
        // The level is looked up at the click, so it includes those raised while the panel was
        // open.
        panel.part<QVButton>("btnInfo").onClicked([this, id] {
            gLordMgr->openView(GeniusEffect{id, levelOf(id)});
        });
        panel.part<QVButton>("lvUpBtn").onClicked([this, &panel, id] {
            // A talent without an entry starts from 0, so the first click makes it 1. The trees
            // are redrawn too because the new level may unlock other talents. The button is hidden
            // at maxLv, which is what stops the count there.
            ++levels_[id];
            redraw();
            redrawDetail(panel, id);
        });
        redrawDetail(panel, id);
    }

    void redrawDetail(Layout& panel, const std::string& id) const {
        const int level = levelOf(id);
        const bool isTop = level >= talents::getConfigById(id)->maxLv;
        const TalentRow& next = talents::getConfigByIdLv(id, level + 1);
        showTalent(panel.part<Layout>("geniusIcon"), id, "");
        panel.part<Label>("numLabel").setText(Finished{text::of(points_)});
        panel.part<Label>("nowEffectLabel")
            .setText(effectLine("lord_talents_5", id, talents::getTotalEffectByIdLv(id, level)));
        panel.part<Label>("nextEffectLabel").setText(effectLine("lord_talents_6", id, next.effect()));
        panel.part<Label>("costLabel").setText(Finished{text::of(next.consume)});
        // Either these or maxLabel are shown, never both.
        for (const char* part : {"lvUpBtn", "cost", "nextEffectLabel"}) panel.part(part).setVisible(!isTop);
        panel.part("maxLabel").setVisible(isTop);
    }

    Layout* page_ = nullptr;
    int points_ = 3;
    std::map<std::string, int> levels_{{"GE1", 5}, {"GE2", 5}, {"GM1", 2}, {"GM4", 2}};
};

const ViewRow<LordGeniusView> row{"app.lord.view.LordGeniusView", LordGenius{}};

}  // namespace
