/*
 * Lists the durations as rows with check boxes and passes the id of the chosen one to the next
 * screen. The choice lives in chosen_, and choose() sets the boxes to match it, both after a tap
 * and when the screen is built. For that the rows have to exist before the first choice.
 * Confirming sends no request itself; it closes this screen and opens the next one with the id.
 */
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/CheckBox.h"
#include "engine/widgets/ListView.h"
#include "game/buffs/IncreaseTable.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "game/world/WorldMessages.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

#include <map>

/// For how long lord and soldiers shall hide; who goes is chosen next.
class SanctuarySelectView : public UiScreen<SHOW_SANCTUARYSELECTVIEW> {
    void build() override {
        Layout& page = add(Layout::load("harbourageNode.layout"));
        page.part<QVButton>("btnClose").onClicked([] {
            _GSN(REMOVE_SANCTUARYSELECTVIEW{});
            _GSN(PLAY_DEFAULT_MUSIC{});
        });
        page.part<QVButton>("confirmBtn").onClicked([this] { confirm(); });

        // The table's keys are texts, and a map by number puts the rows in numeric order: 2 comes
        // before 10, while as text "10" would come first.
        std::map<std::int64_t, double> durations;
        for (const auto& [id, seconds] : hidingTimes) durations[text::toWhole(id).value_or(0)] = seconds;
        // The map only borrows the boxes, which belong to their rows, so pointers of an earlier
        // build must go before new ones are added.
        boxes_.clear();
        for (const auto& [id, seconds] : durations)
            page.part<ListView>("list").addRow(createRow(id, seconds));
        // An id of the table, not a place in the list: this duration is ticked at the start.
        constexpr int usual = 4;
        choose(usual);
    }

    std::unique_ptr<Layout> createRow(std::int64_t id, double seconds) {
        auto row = Layout::load("harbourageViewNode.layout");
        row->setName(text::of("duration", id));
        row->part<Label>("timeLb1").setText(_T("Maincity_81", getTimeString(seconds)));
        auto& box = row->part<CheckBox>("CheckBox1");
        // Unticking the chosen box chooses 0, which is no duration, so the player can be left with
        // none.
        box.changed.connect(contentScope(), [this, id](bool isChecked) {
            choose(isChecked ? id : 0);
            _GSN(PLAY_DEFAULT_MUSIC{});
        });
        boxes_[id] = &box;
        return row;
    }

    // Goes through all boxes, so that an earlier choice is cleared: with rows 1 to 3, choosing 2
    // ticks the second and unticks the other two.
    void choose(std::int64_t id) {
        chosen_ = id;
        for (const auto& [other, box] : boxes_) box->setChecked(other == id);
    }

    void confirm() const {
        _GSN(PLAY_DEFAULT_MUSIC{});
        // With nothing chosen the tap only clicks, and the screen stays open.
        if (chosen_ == 0) return;
        // The message is filled before the screen is removed, so that sending it afterwards needs
        // nothing of the screen.
        SHOW_ACTIONVIEW hiding;
        hiding.time_id = std::to_string(chosen_);
        _GSN(REMOVE_SANCTUARYSELECTVIEW{});
        _GSN(hiding);
    }

    std::map<std::int64_t, CheckBox*> boxes_;  ///< by the ids of the durations
    std::int64_t chosen_ = 0;                  ///< 0: none
};

static const ScreenRow<Mediator<SanctuarySelectView, REMOVE_SANCTUARYSELECTVIEW>> row{ScreenTable::Common,
                                                                                      74};
