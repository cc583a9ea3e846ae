/*
 * Lets the player choose row and soldiers for each hero in the formation. The hero list, the row
 * panel and the soldier pages all pass their input to `choice_`, and `refresh` draws everything
 * again from it. The draft is shared with the editor that opened the screen, and its `changed`
 * signal triggers the redraw. Closing applies the choice. Without a placed hero there is no
 * choice, and the screen shows an empty frame.
 */
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "game/army/SoldierMessages.h"
#include "game/army/SoldierTable.h"
#include "game/city/CityMgr.h"
#include "game/formation/SquadChoice.h"
#include "game/formation/views/HeroList.h"
#include "game/formation/views/RowAreaPanel.h"
#include "game/formation/views/SoldierPages.h"
#include "game/hero/HeroTable.h"
#include "game/hud/JumpEntryMgr.h"
#include "ui/dialogs/RulesView.h"
#include "ui/lists/QVListView.h"
#include "ui/screens/Views.h"
#include "ui/sound/MusicManager.h"
#include "ui/widgets/QVButton.h"

/// The row and the soldiers of each placed hero. The choices go into the editor's draft, not to the server.
class HeroInBattleInfoView : public QVCommonFrame {
public:
    explicit HeroInBattleInfoView(const HeroInBattleInfo& options)
        : QVCommonFrame({.title = "word_hbi", .style = FRAME_STYLE::eBig}), draft_(options.draft) {
        registerViewType(LARGE_VIEW);
        // The screen may be opened without a draft or with nobody placed. `choice_` then stays
        // empty, and the other methods that depend on it are never wired up.
        if (draft_ && draft_->count() > 0) choice_.emplace(draft_, options.idu);
    }

    void onClose() override {
        // Applied before the frame closes, while the draft and the choice are still there.
        if (choice_) choice_->apply();
        QVCommonFrame::onClose();
    }

private:
    void createBase() override {
        page_ = &content().add(Layout::load("formationSquads.layout"), 1);
        // Returning here leaves the list, row and soldier pointers null. That holds only because
        // nothing that uses them has been connected yet.
        if (!choice_) return page_->part("squad").setVisible(false);
        createHeroList();
        createSquad();
        // Connected after both halves are built, since `refresh` uses the list, the rows and the
        // soldier pages without testing them.
        draft_->changed.connect(scope(), [this] { refresh(); });
        refresh();
    }

    void createHeroList() {
        Node& place = page_->part("heroes");
        // Only placed heroes are listed, sorted by their place, for which the list needs the
        // draft's order.
        heroes_ = &place.make<HeroList>(draft_->lineUp().heroes,
                                        HeroListOptions{.size = place.size(),
                                                        .itemSize = {place.size().width, 88},
                                                        .direction = ScrollDirection::Vertical,
                                                        .sortType = HeroListOptions::by_fmt_pos,
                                                        .order = draft_->order(),
                                                        .showSelect = true});
        heroes_->align(anchor::leftBottom, {});
        // Turns to the page of the hero with whom the screen was opened, who might otherwise be
        // out of sight.
        heroes_->turnTo(choice_->hero().id);
        heroes_->itemClicked.connect(scope(), [this](const std::string& hero) {
            // A tap on the hero already shown changes nothing and saves the redraw.
            if (hero == choice_->hero().id) return;
            choice_->switchTo(hero);
            // Drawn by hand, because a switch to another hero need not alter the draft, and then
            // no `changed` would come.
            refresh();
        });
        for (const auto& [name, step] : {std::pair{"btnUp", -1}, {"btnDown", 1}}) {
            auto& button = page_->part<QVButton>(name);
            button.setVisible(heroes_->pages() > 1);
            button.onClicked([this, step = step] { heroes_->getList().onPageChange(step); });
        }
    }

    void createSquad() {
        page_->part<Label>("rowCaption").setText(_TC("battle_adjustPosition"));
        page_->part<Label>("soldierCaption").setText(_TC("battle_choice"));
        page_->part<QVButton>("btnProduction").onClicked([this] { goToBarracks(); });
        page_->part("btnIntroduce").onTap([] {
            showRules({.data = {"arms_attribute_tips"},
                       .textType = RulesTextType::eHtml,
                       .titleName = "arms_introduce"});
        });

        rows_ = &page_->part("rows").make<RowAreaPanel>();
        rows_->align(anchor::leftBottom, {});
        // The row goes to the choice and not straight to the draft, so the choice stays the one
        // place that knows what is selected.
        rows_->selected.connect(scope(), [this](int row) {
            choice_->selectRow(row);
            gMusic->playEffect("click_formation.mp3");
        });

        soldiers_ = &page_->part("soldiers").make<SoldierPages>();
        soldiers_->picked.connect(scope(), [this](const std::string& id) { choice_->pickSoldier(id); });
        // The detail screen gets the number of soldiers that this draft can still use, not a plain
        // total of the army.
        soldiers_->asked.connect(scope(), [this](const std::string& id) {
            gCityMgr->openView(
                SoldierDetail{.id = id, .num = draft_->supply().canUse(id), .hide_firebtn = true});
        });
    }

    // Reads everything anew from the choice and the draft, so it can be called after any change
    // and in any state of the widgets. It needs a present `choice_`.
    void refresh() {
        const HeroRecord& hero = choice_->hero();
        heroes_->showSelect(hero.id);
        rows_->showHero(hero);
        rows_->setRowBoxSelect(choice_->row());

        // The same list feeds the pages and decides on the notice for no soldiers, so the two
        // can't contradict each other.
        const auto soldiers = choice_->soldiers();
        soldiers_->show(soldiers, hero.soldier_id);
        page_->part("noSoldiers").setVisible(soldiers.empty());
        page_->part<Label>("recommended").setText(recommendationFor(hero.id));
        page_->part("btnProduction").setVisible(choice_->offersProduction());

        Label& stock = page_->part<Label>("stock");
        // The stock line concerns expeditions alone. Its text is set in any case and merely stays
        // hidden elsewhere.
        stock.setVisible(draft_->kind().isExpeditionFormation());
        stock.setText(Finished{text::of(_TC("Expedition_tips1").text, ' ', draft_->supply().expedition)});
    }

    static Finished recommendationFor(const std::string& hero) {
        std::string names;
        // The separator goes before each name but the first, so types 1 and 3 give the name of 1,
        // one separator and the name of 3. The names then go into the sentence, which gets its
        // full stop here.
        for (const int type : hero::getSoldierTypesById(hero).types)
            names += (names.empty() ? "" : _T("word_listSeparator").text) +
                     _T(text::of("soldier_type_", type)).text;
        return {_T("battle_tips1", names).text + "."};
    }

    void goToBarracks() const {
        // The soldier's table row tells which type to recruit. If that row has no `soldier_id`,
        // for instance because the hero has no soldiers and nothing was found, the button does
        // nothing.
        const SoldierRow& row = soldier::getConfigById_Lv(choice_->hero().soldier_id.value_or(""));
        if (!row.soldier_id.empty()) gJumpEntryMgr->goTo(ArmyRecruit{SoldierType(row.type)});
    }

    // Shared with the editor, so the draft outlives whichever of the two screens goes first.
    std::shared_ptr<FormationDraft> draft_;
    std::optional<SquadChoice> choice_;  ///< absent when no hero is placed
    Layout* page_ = nullptr;
    HeroList* heroes_ = nullptr;
    RowAreaPanel* rows_ = nullptr;
    SoldierPages* soldiers_ = nullptr;
};

static const ViewRow<HeroInBattleInfoView> row{"app.battle.formation.view.HeroInBattleInfoView",
                                               HeroInBattleInfo{}};
