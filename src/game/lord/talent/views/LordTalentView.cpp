/*
 * Shows the whole talent tree with the points left to spend. build() sets up an empty tree, shows
 * the points known so far and asks the server for the talents; refershUI() draws the cells and
 * lines. Each run discards the old cells and makes new ones, because a cell shows the level it was
 * made with. The lines come after all cells, since each joins two of them.
 */
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "game/lord/LordMessages.h"
#include "game/lord/talent/HLordTalentCommand.h"
#include "game/lord/talent/LordTalentMgr.h"
#include "game/lord/talent/TalentMessages.h"
#include "game/lord/talent/TalentTable.h"
#include "game/lord/talent/views/LordTalentCell.h"
#include "net/ProxyManager.h"
#include "ui/lists/CellTree.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>
#include <map>

namespace {

/// All talents of the lord and the points that he can spend. The tree comes with the server's answer.
class LordTalentView : public UiScreen<SHOW_LORDTALENTVIEW> {
public:
    void refershUI() override {
        showPoints();
        // These pointers refer to cells in the tree, which addTechNode() is about to clear, so
        // they are dropped first.
        cells_.clear();
        addTechNode();
        refershLine();
    }

private:
    void build() override {
        setIsCloseInTouchOutView(false);
        page_ = &add(Layout::load("lordTalentView.layout"));
        page_->part<QVButton>("btnClose").onClicked([] {
            _GSN(REMOVE_LORDTALENTVIEW{});
            // The tips opened from the point icon are closed along with the tree.
            _GSN(REMOVE_TIPSTALENTVIEW{});
            _GSN(PLAY_DEFAULT_MUSIC{});
        });
        page_->part("pointIcon").onTap([] { _GSN(SHOW_TIPSTALENTVIEW{}); });
        page_->part<QVButton>("resetBtn").onClicked([] {
            _GSN(SHOW_RESETTALENTVIEW{});
            _GSN(PLAY_DEFAULT_MUSIC{});
        });
        Node& place = page_->part("treePlace");
        // The place owns the tree; tree_ only points to it.
        tree_ = &place.make<CellTree>(CellTreeOptions{
            .columns = talents::columns, .columnPitch = 200, .viewHeight = place.size().height});
        showPoints();
        // There is no refershUI() here, unlike in the other dialogs: the tree stays empty until
        // the answer is in.
        _GPHP<HLordTalentProxy>()->requestAllTalent();
    }

    void showPoints() const {
        page_->part<Label>("pointNum")
            .setText(Finished{text::of(_GPHC<HLordTalentCommand>()->getLordTalentPoints())});
    }

    void addTechNode() {
        // The height follows the lowest talent: rows 1, 2 and 7 make 7 rows. An empty table still
        // gives 1.
        int rows = 1;
        for (const auto& [id, talent] : talents::getAllConfigs()) rows = std::max(rows, talent.y);
        tree_->clear(rows);
        for (const auto& [id, talent] : talents::getAllConfigs())
            cells_[id] = &tree_->place(std::make_unique<LordTalentCell>(id), talent.x, talent.y);
    }

    /// The lines of open talents come last, so that none is cut by another's.
    void refershLine() const {
        // Two passes over the same cells, first the locked and then the open ones.
        for (const bool isOpen : {false, true})
            for (const auto& [id, cell] : cells_) {
                const int lv = LordTalentMgr::getTalentLvById(id);
                if (LordTalentMgr::checkCanUnlock(id, lv) != isOpen) continue;
                // at() finds every needed talent: the table keeps no talent with an unknown
                // requirement, and addTechNode() has made a cell for each one it holds.
                for (const auto& [needed, level] : talents::getConfigByIdLv(id, lv).need_tech)
                    tree_->link(*cell, *cells_.at(needed),
                                isOpen ? "tech_line_yellow.png" : "tech_line_blue.png");
            }
    }

    Layout* page_ = nullptr;
    CellTree* tree_ = nullptr;
    // By talent id, for finding both ends of a line; the tree owns the cells.
    std::map<std::string, const Node*> cells_;
};

const ScreenRow<Mediator<LordTalentView, REMOVE_LORDTALENTVIEW, UPDATE_LORDTALENTVIEW>> row{
    ScreenTable::Common, 2};

}  // namespace
