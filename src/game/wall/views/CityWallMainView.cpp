/*
 * Sums up the wall in four gauges and a list, and opens the pages behind them. One table drives it
 * all: build() takes names and click handlers from it, refershUI() the figures and marks,
 * fillList() the upper rows. The page is first drawn from the data at hand and then asks the
 * server for fresh data. Between refreshes a timer moves the durability gauge alone.
 */
#include "core/language/LangManager.h"
#include "engine/widgets/ListView.h"
#include "game/army/SoldierTable.h"
#include "game/formation/FormationMessages.h"
#include "game/wall/CityWallMgr.h"
#include "game/wall/HCityWallCommand.h"
#include "game/wall/TrapRules.h"
#include "game/wall/WallMessages.h"
#include "game/wall/views/WallPage.h"
#include "net/ProxyManager.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/Mediator.h"

namespace {

/// One of the four buttons, and its row in the list.
struct Summary {
    const char* button;
    const char* name;
    // A pointer to the manager's method and not a value, so the figure is read anew at each
    // refresh.
    WallFigure (CityWallMgr::*figure)() const;
    // Decides whether the button's `btnAdd` is shown.
    bool (*needsCare)(const WallFigure&);
    void (*open)();
};

// For figures that should be full: 3 of 5 needs care, 5 of 5 doesn't.
bool hasRoom(const WallFigure& figure) { return !figure.isFull(); }
// For damaged traps, where more is worse: 0 of 20 is fine, and a single one needs care.
bool hasAny(const WallFigure& figure) { return figure.value > 0; }

const Summary summaries[] = {
    {"btnHero", "Rampart_4", &CityWallMgr::heroes, hasRoom,
     [] { gSceneMgr->getScene().openViewEx(FormationDefence{}); }},
    {"btnWall", "Rampart_5", &CityWallMgr::durability, hasRoom, [] { _GSN(SHOW_CITY_WALL_BUILD_VIEW{}); }},
    {"btnTrap", "Rampart_6", &CityWallMgr::readyTraps, hasRoom, [] { _GSN(SHOW_CITY_WALL_TRAP_VIEW{}); }},
    {"btnRepair", "Rampart_7", &CityWallMgr::damagedTraps, hasAny,
     [] { _GSN(SHOW_CITY_WALL_RECOVERY_VIEW{}); }},
};

}  // namespace

/// The wall at a glance, and the way to its defenders, its durability and its traps.
class CityWallMainView : public UiScreen<SHOW_CITY_WALL_MAIN_VIEW> {
public:
    void refershUI() override {
        for (const Summary& summary : summaries) {
            const WallFigure figure = figureOf(summary);
            page_->setGauge(summary.button, figure);
            page_->part(text::of(summary.button, ".btnAdd")).setVisible(summary.needsCare(figure));
        }
        // Cancelled even if no new timer follows, because the wall may have become full since the
        // last refresh.
        cancel(tick_);
        if (!gCityWallMgr->durability().isFull()) tick_ = every(1, [this] { updateUseHp(); });
        fillList();
    }

private:
    void build() override {
        page_ = &make<WallPage>("cityMainVIew.layout", [] { _GSN(REMOVE_CITY_WALL_MAIN_VIEW{}); });
        page_->setText("labelTitle",
                       _T("castle_tips14", _T("build_name_B2").text, _GPHC<HCityWallCommand>()->getLv()));
        for (const Summary& summary : summaries) {
            page_->setText(text::of(summary.button, ".name"), summary.name);
            page_->onButton(summary.button, summary.open);
        }
        // Drawn before the request, so the page isn't blank while the answer is on its way.
        refershUI();
        _GPHP<HCityWallProxy>()->requestCityWallData();
    }

    // The outer brackets are needed: a call binds tighter than `.*`, so the method has to be
    // picked first.
    static WallFigure figureOf(const Summary& summary) { return (*gCityWallMgr.*summary.figure)(); }

    // Leaves the list alone, as rebuilding it every second would throw the player back to its top.
    void updateUseHp() {
        const WallFigure durability = gCityWallMgr->durability();
        page_->setGauge("btnWall", durability);
        if (durability.isFull()) cancel(tick_);
    }

    void fillList() {
        // The rows are built from scratch each time; without this a refresh would add them again.
        list().removeRows();
        createYellowCell("Rampart_4");
        for (const Summary& summary : summaries)
            createWhiteCell(summary.name, summary.name, textOf(figureOf(summary)));
        addGap();
        createYellowCell("Rampart_36");
        addTraps("Rampart_39", "ready", &TrapsDataStruct::currentCanUseNum);
        addTraps("Rampart_40", "damaged", &TrapsDataStruct::hurt);
        list().scrollToTop();
    }

    // Serves both the ready and the damaged traps: `count` picks the member that is read. The
    // heading appears even if no kind has any.
    void addTraps(const char* heading, const char* rowName, int TrapsDataStruct::*count) {
        addGap();
        createYellowCell(heading);
        // The row is looked up only for a count above 0, so an empty kind can't cause a warning in
        // the log. A kind without a row is left out.
        for (const auto& [id, traps] : _GPHC<HCityWallCommand>()->getData().haveTraps)
            if (const SoldierRow* row = traps.*count > 0 ? trap::rowOf(id) : nullptr)
                createWhiteCell(rowName + id, Words::key(row->name), Finished{text::of(traps.*count)});
    }

    void createYellowCell(const char* heading) {
        auto cell = Layout::load("cityWallMainViewBrownCell.layout");
        cell->part<Label>("lbTip").setText(heading);
        list().addRow(std::move(cell));
    }

    void createWhiteCell(const std::string& rowName, const Words& name, const Finished& value) {
        auto cell = Layout::load("cityMainViewContentCell.layout");
        cell->setName(rowName);
        cell->part<Label>("labelName").setText(name);
        cell->part<Label>("labelValue").setText(value);
        list().addRow(std::move(cell));
    }

    void addGap() {
        auto gap = std::make_unique<Node>();
        gap->setSize({1, 6});
        list().addRow(std::move(gap));
    }

    ListView& list() const { return page_->part<ListView>("list"); }

    WallPage* page_ = nullptr;
    TimerId tick_ = 0;
};

static const ScreenRow<Mediator<CityWallMainView, REMOVE_CITY_WALL_MAIN_VIEW, SC_CITY_WALL_DATA>> row{
    ScreenTable::City, 7};
