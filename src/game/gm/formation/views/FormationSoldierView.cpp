/*
 * Lists the heroes and lets one be selected, whose soldier type is then shown and can be drawn
 * anew. Choices are written at once to the `testFights` of `gBattleMgr`, so there is no step that
 * stores them and closing the view takes nothing back. `hero_` and `soldier_` hold the selection:
 * `selectedHero()` sets both, `adjustSoldier()` changes the second, and both then redraw the name.
 */
#include "base/Clock.h"
#include "base/Random.h"
#include "engine/Engine.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/ListView.h"
#include "game/army/SoldierTable.h"
#include "game/gm/formation/SoldierViewMessages.h"
#include "game/gm/views/PlainList.h"
#include "game/gm/views/PlainPage.h"
#include "game/gm/views/RadioRow.h"
#include "game/hero/HeroTable.h"
#include "game/stage/UserBattleMgr.h"

namespace {

/// The slots in his team from which a hero fights.
constexpr std::pair<const char*, int> heroPlaces[] = {{"word_front", 3}, {"word_in", 8}, {"word_back", 13}};
constexpr const char* actions[] = {"run", "walk", "attack", "dead", "hurt", "stand"};

/// Chooses a hero's soldiers and his place among them, for battles that are started without a camp. The
/// test battles have soldiers of their own.
class FormationSoldierView : public BaseView {
public:
    // Holds a reference to the formation of the chosen side, not a copy. The random numbers are
    // seeded from the clock, so that openings at different times draw differently.
    explicit FormationSoldierView(const FormationSoldiers& edited)
        : formation_(edited.isEnemy ? gBattleMgr->testFights.enemyFormation
                                    : gBattleMgr->testFights.formation),
          random_(std::uint64_t(engine().clock().now() * 1000)) {}

private:
    void init() override {
        Layout& page = openPlainPage(*this, "testSoldiers.layout", QVColor::white);
        // Must be set before the heroes are listed, since that selects one and writes into this
        // label.
        soldierName_ = &page.part<Label>("soldier");
        page.part<QVButton>("btnAdjust").onClicked([this] { adjustSoldier(); });

        std::vector<Words> places, actionNames;
        for (const auto& [name, slot] : heroPlaces) places.emplace_back(name);
        for (const char* action : actions) actionNames.emplace_back(Finished{action});
        addRadioRow(page.part("places"), places, 2, [this](int chosen) {
            // Choices count from 1 and the table from 0: choice 1 is "word_front" with slot 3,
            // choice 2 "word_in" with slot 8.
            gBattleMgr->testFights.setHeroPos(hero_, heroPlaces[chosen - 1].second);
        });
        addRadioRow(page.part("actions"), actionNames, 2, [this](int) { showSoldier(); });
        createHeroes(page.part<ListView>("heroes"));
    }

    void createHeroes(ListView& list) {
        for (const std::string& hero : hero::getAllHeroId()) {
            auto row = Layout::load("testSoldiersHero.layout");
            row->part<Label>("name").setText(Words::key(heroes[hero].name));
            // The row carries the id of its hero as its name, where `selectedHero()` reads it
            // back.
            row->setName(hero);
            list.addRow(std::move(row));
        }
        dressList(list, QVColor::gray, "bar.png");
        list.clicked.connect(scope(), [this](Node& row, int) { selectedHero(row); });
        // Rows count from 1, so this is the last one. It needs a hero table that isn't empty.
        selectedHero(list.row(list.rowCount()));
        list.setOffset({});  // to the last one
    }

    void selectedHero(Node& row) {
        // There is no former row to turn white again at the first selection.
        if (heroName_) heroName_->setColor(QVColor::white);
        heroName_ = &dynamic_cast<Layout&>(row).part<Label>("name");
        heroName_->setColor(QVColor::gold);
        hero_ = row.name();
        soldier_ = formation_.getSoldierType(hero_);
        // A type without a named row in the soldier table is replaced by "S1" for the display. The
        // formation is left as it is until a type is drawn.
        if (soldier::getConfigById_Lv(soldier_).name.empty()) soldier_ = "S1";
        showSoldier();
    }

    void adjustSoldier() {
        constexpr int kinds = 10;
        // The present type is not left out of the draw, so a press may show the same soldier
        // again.
        soldier_ = text::of("S", random_.upTo(kinds));
        formation_.setSoldierType(hero_, soldier_);
        showSoldier();
    }

    void showSoldier() { soldierName_->setText(Words::key(soldier::getConfigById_Lv(soldier_).name)); }

    LocalFormation& formation_;
    Random random_;
    Label* soldierName_ = nullptr;
    Label* heroName_ = nullptr;  ///< in the list
    std::string hero_, soldier_;
};

const ViewRow<FormationSoldierView> row{"app.battle.formation.FormationSoldierView", FormationSoldiers{}};

}  // namespace
