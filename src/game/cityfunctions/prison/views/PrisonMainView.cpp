/*
 * Lists all prisoners and shows what the prison is worth to its owner. Opening it builds the frame
 * and asks the server for the list; the command stores the answer and sends a notice, upon which
 * the rows and figures are drawn. The figures come from summaryOf, and a row's arrow opens the
 * detail screen for that uid.
 */
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/ListView.h"
#include "game/city/BuildingTable.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "game/cityfunctions/prison/PrisonSummary.h"
#include "game/cityfunctions/prison/PrisonViewMessages.h"
#include "game/cityfunctions/prison/views/PrisonParts.h"
#include "game/guild/GuildLooks.h"
#include "game/lord/equip/EquipTables.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/Portraits.h"

namespace {

std::unique_ptr<Layout> createPrisonViewCell(const PrisonCellDataStrcut& prisoner) {
    auto cell = Layout::load("prisonViewCell.layout");
    cell->setName(prisoner.uid);
    cell->part("portrait").add(newHeroImg(prisoner.img, prisoner.head));
    // The label "name" carries the level, while "des" carries the lord's name with his guild's
    // tag.
    cell->part<Label>("name").setText(Finished{_T("Lv_tips").text + std::to_string(prisoner.lv)});
    cell->part<Label>("des").setText(Finished{withGuildTag(prisoner.guildShortName, prisoner.name)});
    // The uid is copied, as the row stays after the record it was made from has been replaced.
    onPrisonButton(*cell, "btnArrow", [uid = prisoner.uid] { _GSN(SHOW_PERSION_DETAIL_VIEW{uid}); });
    showPhase(*cell, "outFireNode", prisoner);
    return cell;
}

}  // namespace

/// The lords whom the player holds, and what his prison gives him.
class PrisonMainView : public UiScreen<SHOW_PERSION_MAIN_VIEW> {
public:
    void refershUI() override {
        const HPrisonCommand& command = *_GPHC<HPrisonCommand>();
        const HPrisonCommand::Prison& prison = command.getData();
        auto& list = page_->part<ListView>("ListView");
        // All rows are made anew, so that changed levels, names and phases show. They follow the
        // order of the map, which is by uid.
        list.removeRows();
        for (const auto& [uid, prisoner] : prison.prisonViewData) list.addRow(createPrisonViewCell(prisoner));
        page_->part("label").setVisible(prison.prisonViewData.empty());

        const PrisonSummary summary = summaryOf(prison, command.getLv());
        // With 3 prisoners and room for 5 this reads "3/5".
        show("label_JailNums_Value", text::of(prison.prisonViewData.size(), "/", summary.capacity));
        show("label_AddSpeed_Value", getTimeString(summary.executeTime));
        show("label_Attack_Value", attackBonus(summary, command.getLv()));
        show("label_PrisonerLevel_Value", text::of(summary.highestLv));
    }

private:
    void build() override {
        page_ = &add(Layout::load("prisonViewNode.layout"));
        page_->part<FrameLayout>("frame").title().setText(prisonTitle());
        onPrisonButton(*page_, "btnClose", [] { _GSN(REMOVE_PERSION_MAIN_VIEW{}); });
        page_->part<Label>("label").setText(Finished{_T("prison_40").text + "\n" + _T("prison_41").text});
        // The request comes after the page is made, since the refresh that follows the answer
        // writes into it. Until then the labels keep what the layout gives them.
        _GPHP<HPrisonProxy>()->requestPrisonViewData();
    }

    // Below the top level the text names the level from which the bonus counts. At the top, a
    // share of 0.05 is shown as 5 per cent, and 0, as with no prisoners, gives a fixed text.
    static std::string attackBonus(const PrisonSummary& summary, int lv) {
        // summaryOf uses the same limit, so a bonus of 0 that is due to the level is told apart
        // here from one that is due to the prisoners.
        const int top = building::getBuildingMaxLvById(building::prison);
        if (lv < top) return _T("prison_bonusFrom", top).text;
        return summary.attackBonus > 0 ? asPercent(summary.attackBonus) : _T("prison_15").text;
    }

    void show(const char* label, const std::string& value) const {
        page_->part<Label>(label).setText(Finished{value});
    }

    Layout* page_ = nullptr;
};

static const ScreenRow<Mediator<PrisonMainView, REMOVE_PERSION_MAIN_VIEW, SC_PERSION_VIEW_DATA>> row{
    ScreenTable::City, 13};
