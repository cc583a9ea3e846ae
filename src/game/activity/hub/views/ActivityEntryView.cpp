/*
 * Requests the timed events and builds a card for each one that has a way, in the order that
 * sortedActivities gives. The request is made when the window is built and again on a new day, and
 * each answer replaces all the cards. The buttons for the tutorial are registered, and the
 * entering is told, once the window has finished opening and an answer has come, whichever is
 * first.
 */
#include "base/Log.h"
#include "core/messages/GlobalEvent.h"
#include "core/player/NewDay.h"
#include "game/activity/ActivityMessages.h"
#include "game/activity/ActivityMgr.h"
#include "game/activity/hub/views/ActivityCardView.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/screens/Controls.h"
#include "ui/screens/Views.h"

/// The timed events of the game, each with its state and the way there.
class ActivityEntryView : public QVCommonFrame {
public:
    // `tellsEntering` is off because enterWhenReady tells it later, when the cards are there.
    ActivityEntryView()
        : QVCommonFrame(
              {.title = "word_wActivities", .style = FRAME_STYLE::eBig, .dialog = {.tellsEntering = false}}) {
    }

private:
    void createBase() override {
        constexpr float step = 255;
        cards_ = &content().make<HubCards>(content().size(), step);
        // The answer is put into `cards_`, so the row has to exist before the request.
        load();
        gEvent->addTaskListener<NewDay>(scope(), [this](const auto&) { load(); });
    }

    void load() {
        gActivityMgr->events.enterActivity({scope(), [this] { onDataReceived(); }});
    }

    void onDataReceived() {
        const ActivityRows& rows = *gActivityMgr->events.getEntryData();
        cards_->clear();
        // The targets belong to the cards that have just been removed, so both lists are emptied
        // together.
        targets_.clear();
        for (const ActivityRow* row : sortedActivities(rows)) {
            const ActivityWay* way = findActivityWay(row->key);
            if (!way) {
                log::info("the activity hub has no card for ", row->key);
                continue;
            }
            auto card = std::make_unique<ActivityCardView>(*row, rows.since, *way, [this] { onClose(); });
            // The button is taken while `card` still owns the card; after the move into the row it
            // is null.
            if (row->key == activity::arena) targets_.emplace_back("btn_activities_arena", card->goButton());
            if (row->key == activity::dungeon) targets_.emplace_back("btn_activities_dnf", card->goButton());
            cards_->addCard(std::move(card));
        }
        isFilled_ = true;
        enterWhenReady();
    }

    void onScaleOver() override {
        isOpened_ = true;
        enterWhenReady();
    }

    /// The tutorial and the hints wait for the cards, which may come after the opening.
    void enterWhenReady() {
        // Both flags stay set after the first time, so a reload on a new day passes here at once
        // and registers the new buttons.
        if (!isOpened_ || !isFilled_) return;
        for (const auto& [id, button] : targets_) {
            // After a reload the id may still stand for a button of the former cards, so it is
            // given up before the new one takes it.
            gControls->cancelRegisterControlID(id);
            gControls->registerControlID(id, {.ctrl = button});
        }
        tellEntered();
    }

    HubCards* cards_ = nullptr;
    std::vector<std::pair<std::string, Weak<Node>>> targets_;
    bool isOpened_ = false, isFilled_ = false;
};

static const ViewRow<ActivityEntryView> row{"app.Activity.view.ActivityEntryView", ActivityEntry{}};
