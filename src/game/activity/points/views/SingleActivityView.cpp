/*
 * Shows the player's standing in the personal points event. Building the page sends a request; the
 * answer is stored by the command, whose update message has the screen read it again and fill in
 * the numbers, the bar and both lists. When the period's time runs out, the same request goes out
 * once more.
 */
#include "core/language/LangManager.h"
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/ListView.h"
#include "game/activity/points/HSingleActivityCommand.h"
#include "game/activity/points/PointsMessages.h"
#include "game/activity/points/views/PointsBar.h"
#include "game/activity/points/views/PointsParts.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/ListFrame.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/CountDown.h"
#include "ui/widgets/QVButton.h"

/// The personal points event: the player's points, what brings more of them, and what its phases bring.
class SingleActivityView : public UiScreen<SHOW_SINGLEACTIVITYVIEW> {
public:
    // Needs the page and the bar that `build` makes. It replaces all that it shows, so it can run
    // any number of times.
    void refershUI() override {
        const auto& event = _GPHC<HSingleActivityCommand>()->getData();
        const auto* period = personal_activity_reward::getConfigByTypeId(event.section, event.rewardID);
        // Before the first answer the stored period is 0, which no table has, so the page stays
        // with just its captions.
        if (!period) return;
        // With thresholds of 100, 300 and 600, a score of 150 gives shares of 1, 0.5 and 0 and
        // leaves 150 to go. A score of exactly 100 gives 1, 0 and 0 and leaves 200.
        const PointsProgress progress(event.scores, *period);
        bar_->show(progress);
        page_->part<Label>("points").setText(number(event.scores));
        page_->part<Label>("needed").setText(number(progress.needed));
        for (int phase = 1; phase <= PointsPeriodRow::phases; ++phase)
            page_->part<Label>(text::of("target", phase)).setText(number(period->targetOf(phase)));
        // At the end the server is asked again, and its answer refreshes the page. The scope of
        // the content keeps the callback from running after the content is gone.
        countDownTo(page_->part<Label>("timeLeft"), event.endTime,
                    {.days = CountDownDays::IfAny, .ended = {contentScope(), askServer}});
        listSources(*period);
        listPhases(*period);
    }

private:
    void build() override {
        // Closing also puts the default music back on.
        const auto close = [] {
            _GSN(REMOVE_SINGLEACTIVITYVIEW{});
            _GSN(PLAY_DEFAULT_MUSIC{});
        };
        page_ = &createFramedPage(*this, "personal_activity_1", "singleActivity.layout", close);
        for (const auto& [caption, key] : {std::pair("timeCaption", "personal_activity_3"),
                                           {"pointsCaption", "personal_activity_7"},
                                           {"neededCaption", "personal_activity_8"}})
            page_->part<Label>(caption).setText(_TC(key));
        Node& place = page_->part("bar");
        bar_ = &place.make<PointsBar>(place.size());
        explainBy(page_->part<QVButton>("btnRule"), "personal_activity_6");
        // The band is read when the button is clicked, since the answer may not have come yet
        // while the page is built.
        page_->part<QVButton>("btnRank").onClicked(
            [] { _GSN(SHOW_SINGLERANKVIEW{.section = _GPHC<HSingleActivityCommand>()->getData().section}); });
        // Asked each time the page is built, as a stored answer may date from an earlier opening.
        askServer();
    }

    // Static, so it can serve as the countdown's callback without holding on to the screen.
    static void askServer() { _GPHP<HSingleActivityProxy>()->singleActivityMassage(); }
    static Finished number(double value) { return {text::of(value)}; }

    void listSources(const PointsPeriodRow& period) {
        auto& list = page_->part<ListView>("sources");
        // Each answer fills the list again, so the old rows go first or the sources would appear
        // twice.
        list.removeRows();
        // `type_show` is what the player sees; the sources that count for the server are in
        // `task_type` and aren't used here.
        for (const int id : period.type_show) {
            const PointSourceRow& source = personal_activity_task::getConfigById(id);
            auto row = Layout::load("pointSource.layout");
            row->setName(text::of("source", id));
            row->part<Label>("name").setText(Words::key(source.panel_key));
            explainBy(row->part<QVButton>("btnInfo"), source.tips_key);
            // The row is given away here, so all its parts have to be filled before.
            list.addRow(std::move(row));
        }
        // A refresh brings the list back to its top, even if the player has scrolled.
        list.scrollToTop();
    }

    void listPhases(const PointsPeriodRow& period) {
        auto& list = page_->part<ListView>("phases");
        list.removeRows();
        // There is a row for each of the three phases, even if the table lacks one; its target and
        // value then read 0.
        for (int phase = 1; phase <= PointsPeriodRow::phases; ++phase) {
            auto row = Layout::load("pointsPhase.layout");
            const auto captioned = [](const char* key, double value) {
                return Finished{text::of(_T(key), "：", value)};
            };
            row->part<Label>("target").setText(captioned("word_integral", period.targetOf(phase)));
            row->part<Label>("value").setText(captioned("mail_function_183", period.valueOf(phase)));
            // The icons are fitted to the width that the place has in the layout.
            addRewards(row->part("rewards"), period.rewardOf(phase));
            list.addRow(std::move(row));
        }
        list.scrollToTop();
    }

    // Null until `build` has run, as is the bar.
    Layout* page_ = nullptr;
    PointsBar* bar_ = nullptr;
};

// Ties the screen to its messages: one shows it, one removes it and one refreshes it.
static const ScreenRow<Mediator<SingleActivityView, REMOVE_SINGLEACTIVITYVIEW, UPDATE_SINGLEACTIVITYVIEW>>
    row{ScreenTable::Common, 97};
