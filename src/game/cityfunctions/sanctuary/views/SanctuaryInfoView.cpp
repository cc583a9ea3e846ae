/*
 * Shows the hidden army as one row in the look of a march, with the number of soldiers, a
 * countdown with a bar, and buttons to view the army or to recall it. The row is built from the
 * command's record when the screen is built; without a record the list gets no row. Recalling only
 * sends the request: the command sends the message that removes this screen when the reply
 * arrives.
 */
#include "base/Log.h"
#include "core/language/LangManager.h"
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Bar.h"
#include "game/army/queues/QueueMessages.h"
#include "game/buffs/IncreaseTable.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "game/cityfunctions/sanctuary/HSanctuaryCommand.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/ListFrame.h"
#include "ui/lists/QVScrollList.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/CountDown.h"
#include "ui/widgets/QVButton.h"
#include "ui/widgets/QVProgressBar.h"

/// Who hides in the sanctuary, for how long yet, and the order to come back.
class SanctuaryInfoView : public UiScreen<SHOW_SANCTUARYINFOVIEW> {
    void build() override {
        QVScrollList& list =
            createListFrame(*this, "item_name_MR9_14", [] { _GSN(REMOVE_SANCTUARYINFOVIEW{}); });
        constexpr float indent = 11;  // the row of a march is narrower than those of other lists
        list.setPosition(list.position() + Vec2{indent, 0});
        if (const auto& shelter = _GPHC<HSanctuaryCommand>()->getData())
            list.addBindNode("shelter", createRow(*shelter));
        list.layout();
    }

    static std::unique_ptr<Node> createRow(const HSanctuaryCommand::Shelter& shelter) {
        auto row = Layout::load("legionCommonCellNode.layout");
        row->part<Sprite>("icon").setPicture("mi_res_collect_ing.png");
        row->part<Label>("doing").setText(_T("march_function_2", _T("item_name_MR9_14")));
        row->part<Label>("target").setText("Maincity_69");
        // Only soldiers are counted, not the lord: 30 of one kind and 20 of another give 50.
        int soldiers = 0;
        for (const auto& [id, count] : shelter.formation.soldier) soldiers += count;
        row->part<Label>("troops").setText(Finished{text::of(_TC("Maincity_38").text, ' ', soldiers)});

        auto& bar = row->part<QVProgressBar>("progress");
        // The record has no start, so it is worked out from the end and the duration: an end of
        // 5000 and a duration of 3600 give 1400. For an unknown duration the start equals the end.
        countDownTo(bar.text(), shelter.endTime,
                    {.textKey = "march_state_1",
                     .start = shelter.endTime - durationOf(shelter.time_id),
                     .bar = bar.filling()});

        // The layout belongs to marches too, and these buttons have no job for an army in hiding.
        // The recall button moves to the position of singleButton.
        for (const char* unused : {"btnAccelerate", "btnGo", "btnBack", "btnDismiss"})
            row->part(unused).setVisible(false);
        // The army is copied, because the command may drop or replace its record while the row is
        // still there.
        row->part<QVButton>("btnGetInfo").onClicked([army = shelter.formation] { showArmy(army); });
        auto& recall = row->part<QVButton>("btnRecall");
        recall.setPosition(row->part("singleButton").position());
        recall.onClicked([] {
            _GSN(PLAY_DEFAULT_MUSIC{});
            _GPHP<HSanctuaryProxy>()->requestShelterSoldiersGoBack();
        });
        return row;
    }

    // The table is keyed by text, so the id is turned into one. An id that it lacks is logged and
    // counts as 0 seconds, and the row is still shown.
    static double durationOf(int id) {
        const double* seconds = hidingTimes.find(std::to_string(id));
        if (!seconds) log::warn("nobody can hide for the time ", id);
        return seconds ? *seconds : 0;
    }

    // Turns the map of counts into the list that the information screen takes, with the counts as
    // texts. Kinds without soldiers are left out: counts of 30 and 0 give a single entry with
    // "30".
    static void showArmy(const ShelteredArmy& army) {
        FormationDataStruct formation{.lord = army.lord};
        for (const auto& [id, count] : army.soldier)
            if (count > 0) formation.soldier.push_back({id, std::to_string(count)});
        _GSN(PLAY_DEFAULT_MUSIC{});
        _GSN(SHOW_LEGIONINFORMATIONVIEW{formation});
    }
};

static const ScreenRow<Mediator<SanctuaryInfoView, REMOVE_SANCTUARYINFOVIEW>> row{ScreenTable::Common, 73};
