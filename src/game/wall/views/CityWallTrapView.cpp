/*
 * Shows the kinds of traps in rows by grade, with the ready count of each, the total and the
 * training that runs. build() loads the page, makes the training panel and the list, and then
 * calls refershUI(), which rewrites the numbers and leaves the rows as they are. cells_ holds
 * plain pointers to cells that live in the list's rows, so both are filled in the same loop. Taps
 * and buttons send messages or call gCityWallMgr; they don't change the labels themselves.
 */
#include "core/language/LangManager.h"
#include "engine/drawing/Shader.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/ListView.h"
#include "game/army/SoldierTable.h"
#include "game/wall/CityWallMgr.h"
#include "game/wall/HCityWallCommand.h"
#include "game/wall/TrapRules.h"
#include "game/wall/WallMessages.h"
#include "game/wall/views/TrapParts.h"
#include "game/wall/views/WallPage.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/screens/Mediator.h"

/// A kind of trap with its ready count; grey while the wall is too low for it.
class TrapCell : public Node {
public:
    explicit TrapCell(const SoldierRow& row)
        : id_(row.soldier_id), cell_(&add(Layout::load("cityWallTrapSyyViewContentCell.layout"))) {
        setName(id_);
        setSize(cell_->size());
        cell_->part<Label>("name").setText(Words::key(row.name));
        Sprite& icon = addTrapIcon(cell_->part("iconTrap"), row);
        // Read once, when the cell is made. A locked cell returns before onTap(), so it has no tap
        // action; refresh() still updates its count but doesn't unlock it.
        if (!gCityWallMgr->isTrainable(id_)) {
            icon.setShader(Shader::grey());
            cell_->part("lock").setVisible(true);
            return;
        }
        onTap([this] {
            _GSN(SHOW_CITY_WALL_TRAIN_TRAP_VIEW{id_});
            playClick();
        });
    }

    void refresh() { cell_->part<Label>("num").setText(Finished{text::of(gCityWallMgr->readyOf(id_))}); }

private:
    std::string id_;
    Layout* cell_;
};

/// All kinds of traps by their grades, and the training that runs.
class CityWallTrapView : public UiScreen<SHOW_CITY_WALL_TRAP_VIEW> {
public:
    void refershUI() override {
        for (TrapCell* cell : cells_) cell->refresh();
        page_->setText("Text_41",
                       Finished{_TC("trap_num").text + " " + textOf(gCityWallMgr->allTraps()).text});
        training_->refresh();
    }

private:
    void build() override {
        page_ = &make<WallPage>("cityWallTrapSyyView.layout", [] { _GSN(REMOVE_CITY_WALL_TRAP_VIEW{}); });
        // Needs page_, because the panel keeps a reference to it and wires the page's buttons in
        // its constructor. The panel also refers to the command's trainData instead of copying it,
        // so refresh() finds a training that began later.
        training_ = &make<TrapWorkPanel>(
            *page_, TrapWorkPanel::Options{.work = _GPHC<HCityWallCommand>()->getData().trainData,
                                           .cancel = [this] { onBtnCancle(); },
                                           .hurry = [] { gCityWallMgr->hurryTraining(); },
                                           .idle = "Text_42"});
        createScrollView();
        refershUI();
    }

    void createScrollView() {
        // Runs once, from build(): rows are added to the list without emptying it first.
        cells_.clear();
        auto& list = page_->part<ListView>("list");
        for (const auto& [grade, kinds] : trap::byGrade()) {
            auto row = Layout::load("cityWallTrapGrade.layout");
            row->part<Label>("heading").setText(_T("Rampart_66", grade));
            auto& cells = row->part<LayoutBox>("cells");
            // The pointers stay valid when the row moves into the list, since only its owner
            // changes and not the address of the nodes.
            for (const SoldierRow* kind : kinds) cells_.push_back(&cells.make<TrapCell>(*kind));
            cells.layOut();
            list.addRow(std::move(row));
        }
        list.scrollToTop();
    }

    void onBtnCancle() {
        createMsgBox(scope(), {.text = "Rampart_27", .type = MsgBoxType::eQuery},
                     [](const MsgBoxAnswer& answer) {
                         // The training ends only on a confirmed answer, while the box closes on
                         // either.
                         if (answer.confirmed) gCityWallMgr->cancelTraining();
                         answer.close();
                     });
    }

    WallPage* page_ = nullptr;
    TrapWorkPanel* training_ = nullptr;
    std::vector<TrapCell*> cells_;
};

static const ScreenRow<Mediator<CityWallTrapView, REMOVE_CITY_WALL_TRAP_VIEW, SC_CITY_WALL_DATA>> row{
    ScreenTable::City, 10};
