/*
 * Ties the institute in the city to the research command: the building is idle while the command
 * holds no research, and otherwise offers a job with a countdown and ways to hurry it. A change of
 * the command refreshes the building's state.
 */
#include "game/city/BuildingTable.h"
#include "game/city/views/buildings/BuildingBase.h"
#include "game/research/HTechnologyCommand.h"
#include "net/ProxyManager.h"
#include "ui/screens/NotificationCenter.h"

namespace {

HTechnologyCommand& research() { return *_GPHC<HTechnologyCommand>(); }

}  // namespace

/// Shows the research that the technologies' command holds.
class InsituteBuilding : public BuildingBase {
    using BuildingBase::BuildingBase;

    void init() override {
        research().changed.connect(scope(), [this] { refreshState(); });
    }
    bool isIdle() const override { return !research().getResearch(); }

    std::optional<BuildingJob> job() const override {
        const TechnolohyQueueDataStruct* running = research().getResearch();
        if (!running) return {};
        // Keeps a copy of the id, so the callback doesn't depend on the queue entry that `running`
        // points to when it is called later.
        const auto finish = [tech_id = running->tech_id] {
            _GPHP<HTechnologyProxy>()->requestImmediatelyStudyTechnology({.tech_id = tech_id});
        };
        JobHurrying hurrying{.item_type = ITEM_TYPE::SPDR,
                             .build_idu = building().build_idu,
                             .promptKey = "InstituteCondition_immed",
                             .finish = finish,
                             .itemsLeaveRingOpen = true};
        if (building().isWorkedOn()) {  // the ring then offers the same for the upgrade
            hurrying.itemText = "Institute_speedUp";
            hurrying.finishText = "Institute_studyNow";
        }
        return BuildingJob{research().getTimerID(running->tech_id), "icon_study.png", std::move(hurrying)};
    }

    std::vector<BuildingBtn> ownButtons() override {
        // While the building itself is worked on, the study button is left out.
        if (building().isWorkedOn()) return {};
        return {{"study", "icon_study.png", "word_study", [] { _GSN(SHOW_RESEARCHINSTITUTEVIEW{}); }}};
    }
};

// Constructed at program start, which ties the class to the institute's building type without a
// call from elsewhere.
static const BuildingClass<InsituteBuilding> row{building::institute};
