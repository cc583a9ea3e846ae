// The screens of the four trees, which differ only in their rows of the branch table.

#include "engine/layout/Layout.h"
#include "game/research/views/TechnologyTree.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

namespace {

// The base class is a parameter so that each screen keeps the options of its own show message.
// Members of the base must be reached through "this", as their names depend on that parameter.
template <class Screen, Branch::Type type>
class TreeView : public Screen {
public:
    // Needs the tree that build creates, so it must not be called earlier.
    void refershUI() override { tree_->refershUI(); }

private:
    void build() override {
        const Branch& branch = branchOf(type);
        const Layout& page = this->add(Layout::load("zintBigFrame.layout"));
        auto& frame = page.part<FrameLayout>("panel");
        frame.title().setText(branch.title);
        frame.closeButton().onClicked(branch.remove);

        // Serves only as a mark for the place. The tree becomes its sibling, not its child, so
        // that both positions are in the same coordinates.
        const Node& ground = page.part("frame_bg.Image_20");
        tree_ = &ground.parent()->make<TechnologyTree>(branch, this->getViewId());
        tree_->setPosition(ground.position() + Vec2{-tree_->view().width / 2, 5});
        // Comes after setPosition because pointAt works with heights on the screen, which depend
        // on where the tree stands. The cells exist already, since the tree's constructor places
        // them.
        if (branch.marksTask && this->options().techId) tree_->pointAt(*this->options().techId);
    }

    TechnologyTree* tree_ = nullptr;
};

class CityDefenceView : public TreeView<UiScreen<SHOW_CITYDEFENCEVIEW>, Branch::CityDefence> {};
class EconomicsView : public TreeView<UiScreen<SHOW_ECONOMICSVIEW>, Branch::Economics> {};
class MilitaryView : public TreeView<UiScreen<SHOW_MILITARYVIEW>, Branch::Military> {};
class MonsterHunterView : public TreeView<UiScreen<SHOW_MONSTERHUNTERVIEW>, Branch::MonsterHunter> {};

// Each screen has a removal message of its own, while UPDATE_TECHNOLOGY_DATA is common to the
// four.
template <class View, class Remove>
using TreeRow = ScreenRow<Mediator<View, Remove, UPDATE_TECHNOLOGY_DATA>>;

const TreeRow<CityDefenceView, REMOVE_CITYDEFENCEVIEW> cityDefence{ScreenTable::Common, 91};
const TreeRow<EconomicsView, REMOVE_ECONOMICSVIEW> economics{ScreenTable::Common, 92, {{"TCE4"}}};
const TreeRow<MilitaryView, REMOVE_MILITARYVIEW> military{ScreenTable::Common, 93};
const TreeRow<MonsterHunterView, REMOVE_MONSTERHUNTERVIEW> monsterHunter{ScreenTable::Common, 96};

}  // namespace
