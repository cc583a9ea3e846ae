/*
 * Lets the player pick heroes for a march, up to a limit, and hands the picked ids back through a
 * callback. build() copies the caller's selection into chosen_ and makes a cell for each listed
 * hero. A tap on a cell comes back to choose(), which keeps chosen_ and the count in step with the
 * cells. The choice leaves the screen only through btnOk; closing it with btnClose drops the
 * changes.
 */
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "game/hero/HHerosCommand.h"
#include "game/world/WorldMgr.h"
#include "game/world/orders/views/SelectHeroViewCell.h"
#include "net/ProxyManager.h"
#include "ui/lists/ListInArea.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

/// All heroes, of whom the player chooses those who go along.
class SelectHeroView : public UiScreen<SHOW_SELECTHEROVIEW> {
    void build() override {
        chosen_ = options().selected;
        page_ = &add(Layout::load("selectHeroView.layout"));
        page_->part<QVButton>("btnClose").onClicked([this] { removeUI(); });
        page_->part<QVButton>("btnOk").onClicked([this] {
            // The callback is copied out of the options before the screen goes and runs after
            // removeUI(); one that isn't set is skipped.
            const auto onChosen = options().onChosen;
            removeUI();
            if (onChosen) onChosen(chosen_);
        });

        auto& list = addListIn(page_->part("heros"), {8, 8});
        for (const std::string& hero :
             gWorldMgr->autoSelectHeros(int(_GPHC<HHerosCommand>()->heroInCity().size())))
            addHero(list, hero, SelectHeroViewCell::Kind::AtHome);
        for (const std::string& hero : _GPHC<HHerosCommand>()->heroMarching())
            addHero(list, hero, SelectHeroViewCell::Kind::Marching);
        list.layout();
        showCount();
    }

    void addHero(QVScrollList& list, const std::string& hero, SelectHeroViewCell::Kind kind) {
        list.addBindNode(hero, std::make_unique<SelectHeroViewCell>(
                                   hero, std::ranges::count(chosen_, hero) > 0, kind,
                                   [this](SelectHeroViewCell& cell) { choose(cell); }, options().marchType));
    }

    void choose(SelectHeroViewCell& cell) {
        if (cell.getType() == SelectHeroViewCell::Kind::Marching) return showMsg("march_hero_away");
        // The cell has already flipped its state. With a limit of 2 and H1 and H2 chosen, a tap on
        // H3 erases nothing, finds 2 >= 2 and is refused; a tap on H1 leaves H2 alone.
        std::erase(chosen_, cell.getHeroId());
        if (cell.getState() && int(chosen_.size()) >= options().limit) {
            // Takes back the flip of the tap. setState() doesn't call the owner, so choose() isn't
            // entered again.
            cell.setState(false);
            return showMsg(_T("march_hero_limit", options().limit));
        }
        if (cell.getState()) chosen_.push_back(cell.getHeroId());
        showCount();
    }

    void showCount() {
        page_->part<Label>("count").setText(_T("march_heros_chosen", int(chosen_.size()), options().limit));
    }

    std::vector<std::string> chosen_;
    Layout* page_ = nullptr;
};

static const ScreenRow<Mediator<SelectHeroView>> row{
    ScreenTable::Common, 72, {March_Type::MARCH_TP_COLLECT, 2, {"H1"}, {}}};
