/*
 * Draws the older tree of one branch as nodes joined by lines and dots in a scroll view.
 * createBase finds the pitch of the columns first, because the places of nodes and lines both
 * depend on it. For each technology addLine then draws the links and tells addTechNode whether a
 * lock may be shown. Heights in the line code are given for the first row, and at() moves them
 * down to the row that is meant.
 */
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"
#include "engine/widgets/ScrollView.h"
#include "game/research/InstituteMessages.h"
#include "game/research/TechnologyMgr.h"
#include "game/research/TechnologyTable.h"
#include "game/research/views/Branches.h"
#include "game/research/views/ResearchTexts.h"
#include "game/research/views/TechnologyNode.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <algorithm>
#include <cmath>

namespace {

using TechnologyMgr::shownLevel;

constexpr Vec2 firstCorner{47, 252};
// lineWidth is also how addLineNode recognises a vertical line, so pieces that stand upright must
// have exactly this width.
constexpr float rowPitch = 240, lineWidth = 10;
constexpr float firstMiddle = 358;  // the height of the first row's middle

// Looks at what level 1 asks for. A technology without that row, or with no needs in it, counts as
// unlocked.
bool isUnlocked(const Technology& technology) {
    const TechnologyRow* first = technology.level(1);
    return !first || std::ranges::all_of(first->need_tech, [](const auto& need) {
        return shownLevel(need.first) >= need.second;
    });
}

/// The older tree of one branch. It is drawn once. A link into a technology is yellow when that is unlocked,
/// and one out of a prerequisite when that has been studied.
class technologyMainView : public QVCommonFrame {
public:
    explicit technologyMainView(const TechnologyMain& tree)
        : QVCommonFrame({.title = _T("castle_scienceLv", 3), .style = FRAME_STYLE::eBig}), type_(tree.type) {}

    /// Scrolls a technology to the middle of the view.
    void lookAt(const std::string& id) {
        // Nodes are found by the name that addTechNode gives them. With a view 600 high, a node
        // 200 high at height 50 gets the offset 200 - 50 = 150.
        if (const Node* node = tree_->content().child(id))
            tree_->setOffset(
                {tree_->offset().x, (tree_->view().height - node->size().height) / 2 - node->position().y});
    }

private:
    void createBase() override {
        const Layout& page = content().add(Layout::load("technologyMain.layout"));
        tree_ = &page.part<ScrollView>("tree");
        const auto branch = std::ranges::find(branches, type_, &Branch::type);
        if (branch != branches.end()) page.part<Label>("branchName").setText(branch->title);

        const std::vector<const Technology*> all = technologies::getConfig(type_);
        float columns = 0;
        for (const Technology* technology : all) columns = std::max(columns, technology->pos.x);
        // The pitch follows the right-most column in use, so three columns are spread wider than
        // four.
        pitch_ = columns == 3 ? 315 : 210;
        for (const Technology* technology : all) addTechNode(*technology, addLine(*technology));
        tree_->scrollToTop();
    }

    void addTechNode(const Technology& technology, bool hasUnlockLines) {
        const TechnologyRow* start = technology.level(0);
        if (!start) return;
        const int lv = shownLevel(technology.id);
        // Keeps the level from when the tree was drawn, and a tap opens the next screen with that
        // one.
        const auto open = [id = technology.id, lv] {
            gSceneMgr->getScene().openView(InstituteCondition{id, lv});
        };
        auto& node = tree_->content().add(
            std::make_unique<TechnologyNode>(technologyName(technology.id).text, start->pic_key, open), 1);
        node.setName(technology.id);
        // Column 2 and row 3 at a pitch of 210 give x = 47 + 210 = 257 and y = 252 - 480 = -228.
        // Lower rows have smaller heights.
        node.setPosition(firstCorner +
                         Vec2{(technology.pos.x - 1) * pitch_, (1 - technology.pos.y) * rowPitch});
        node.showLevel(lv, technology.maxLv);
        // The links come from the needs of level 0, the lock from those of level 1. A technology
        // with no line into it shows no lock, even when level 1 asks for something.
        node.showLocked(hasUnlockLines && !isUnlocked(technology));
        if (lv == technology.maxLv) node.showMastered();
    }

    /// Draws the links from a technology's prerequisites. Returns whether a line leads into it.
    bool addLine(const Technology& technology) {
        const TechnologyRow* start = technology.level(0);
        if (!start || start->need_tech.empty()) return false;
        const Vec2 own = technology.pos;
        const bool unlocked = isUnlocked(technology);
        // Tells whether some link has reached the technology itself. Bent links stop short of it
        // and leave their last piece to the end.
        bool isJoined = false;
        for (const auto& [id, lv] : start->need_tech) {
            // Prerequisites of another branch have no node in this tree to start a line from.
            if (technologies::getTechType(id) != type_) continue;
            const Vec2 from = technologies::getPosById(id);
            const bool studied = shownLevel(id) > 0;
            const float between = (from.y + own.y) / 2, rowsApart = std::abs(from.y - own.y);
            // Neighbouring rows need a piece of 25, and each row further apart adds 290, so two
            // rows apart make 315.
            const float stub = 25 + (rowsApart - 1) * 290;
            if (from.x == own.x) {
                const bool hasSeveral = start->need_tech.size() > 1;
                // A link that neither end shares is one piece, 50 long between neighbouring rows.
                // Otherwise the lower piece is drawn here, lit by the technology's own state, and
                // the upper one may follow in the prerequisite's colour.
                if (!hasSeveral && technologies::getNextTech(id).size() == 1)
                    addLineNode(at(own.x, between, firstMiddle), {lineWidth, stub + 25}, unlocked);
                else
                    addLineNode(at(own.x, between, 345), {lineWidth, stub}, unlocked);
                // The dot at 358 sits between the pieces at 345 and 371, which together cover
                // about the same stretch as the single line.
                if (hasSeveral) {
                    addDot(at(own.x, between, firstMiddle), studied);
                    addLineNode(at(own.x, between, 371), {lineWidth, stub}, studied);
                }
            } else if (from.y == own.y) {
                // Neighbours in a row are joined by 100. Two columns apart at a pitch of 210 it is
                // 100 + 260 = 360.
                const float length = 100 + (std::abs(from.x - own.x) - 1) * (pitch_ + 50);
                addLineNode(at((from.x + own.x) / 2, own.y, firstMiddle), {length, lineWidth}, unlocked);
            } else {
                // A bent link goes down from the prerequisite and then sideways, halfway between
                // the rows. Height 238 in one row is the same as 478 in the next, since the pitch
                // is 240, so the dot and the level piece meet.
                addLineNode(at(from.x, from.y, 248), {lineWidth, stub}, studied);
                addDot(at(from.x, from.y, 238), studied);
                addLineNode(at(from.x + (own.x > from.x ? 0.5f : -0.5f), own.y, 478), {pitch_, lineWidth},
                            studied);
                // Skips isJoined, so that the last piece is drawn once after the loop, however
                // many bent links share it.
                continue;
            }
            isJoined = true;
        }
        // Also reached when the prerequisites all belong to other branches, so a line still leads
        // into the technology.
        if (!isJoined) {
            addDot(at(own.x, own.y, 478), shownLevel(start->need_tech.begin()->first) > 0);
            addLineNode(at(own.x, own.y, 465), {lineWidth, 25}, unlocked);
        }
        return true;
    }

    /// The point on a column's centre line that a row has where the first row has this height.
    Vec2 at(float column, float row, float height) const {
        // Row 2 with the height 358 gives 358 - 240 = 118. The half width moves from a node's
        // corner to the middle of its column.
        return {firstCorner.x + TechnologyNode::usualSize.width / 2 + (column - 1) * pitch_,
                height - (row - 1) * rowPitch};
    }

    void addLineNode(Vec2 middle, Size size, bool isLit) {
        const char* image = isLit ? "tech_line_yellow.png" : "tech_line_blue.png";
        // The picture lies flat, so an upright line swaps its sides and is turned by 90 degrees. A
        // level line must not be exactly as long as lineWidth, or it would be turned too.
        const bool isVertical = size.width == lineWidth;
        auto& line = tree_->content().add(
            std::make_unique<NineSlice>(image, isVertical ? Size{size.height, size.width} : size), -1);
        line.setName(image);
        line.setPosition(middle);
        if (isVertical) line.setRotation(90);
    }

    void addDot(Vec2 middle, bool isLit) {
        tree_->content()
            .make<Sprite>(isLit ? "tech_dot_yellow.png" : "tech_dot_grey.png")
            .setPosition(middle);
    }

    int type_;
    float pitch_ = 0;  ///< of the columns
    ScrollView* tree_ = nullptr;
};

const ViewRow<technologyMainView> row{"app.city.view.technologyMainView",
                                      TechnologyMain{Branch::CityDefence}};

}  // namespace
