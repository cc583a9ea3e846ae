/*
 * Shows the upgrade dialog for the building in one slot. The constructor looks the building up,
 * createBase loads the page, adds the panel with the steps of the upgrade and listens for finished
 * works, and showLevel fills in the title and the column of effects. When the work on this very
 * building ends, showLevel runs again while the dialog stays open.
 */
#include "engine/layout/Layout.h"
#include "game/city/BuildingTexts.h"
#include "game/city/CityMgr.h"
#include "game/city/views/BuildLvUpPanel.h"
#include "game/city/views/BuildingColumnView.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/screens/Views.h"

namespace {

/// What the next level of a building brings, and the way there.
class BuildLvUpCommonView : public QVCommonFrame {
public:
    explicit BuildLvUpCommonView(const BuildLvUpCommon& options)
        : QVCommonFrame({.style = FRAME_STYLE::eBig}) {
        registerViewType(LARGE_VIEW);
        const auto& slots = gCityMgr->buildings.getBuildings();
        // An empty slot leaves the pointer null, and checkPrecondition then refuses the dialog;
        // the methods below rely on that and use the building unchecked.
        if (const auto found = slots.find(options.build_idu); found != slots.end()) building_ = found->second;
    }

private:
    bool checkPrecondition() override { return building_ != nullptr; }

    void createBase() override {
        page_ = &content().add(Layout::load("buildLvUp.layout"));
        // The panel gets the slot and a callback, so it can close the dialog without knowing it.
        page_->make<BuildLvUpPanel>(BuildLvUpSteps{building_->build_idu, [this] { onClose(); }});
        gCityMgr->queues.ended.connect(scope(), [this](const Building& done) {
            // The signal tells of every work that ends, so the object itself is compared.
            if (&done == building_.get()) showLevel();
        });
        showLevel();
    }

    void showLevel() {
        const int lv = building_->build_lv();
        setTitleName(withLevel(buildingName(building_->build_id), lv));
        Node& column = page_->part("column");
        // showLevel runs more than once, and without this the columns would pile up.
        column.removeChildren();
        column.make<BuildingColumnView>(BuildingColumn{.build_id = building_->build_id,
                                                       .lv = lv,
                                                       .build_idu = building_->build_idu,
                                                       .effects = BuildingColumn::Effects::Next});
    }

    // Shared, so the building outlives its entry in the city's map while the dialog is open.
    std::shared_ptr<Building> building_;
    Layout* page_ = nullptr;
};

const ViewRow<BuildLvUpCommonView> row{"app.city.view.BuildLvUpCommonView", BuildLvUpCommon{1}};

}  // namespace
