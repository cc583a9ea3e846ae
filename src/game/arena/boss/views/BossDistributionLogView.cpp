/*
 * Shows which boxes were given to whom, grouped under a heading for each day. The log is copied
 * from the message, byDays() turns it into groups with the newest day in front, and createBase()
 * flattens these into one list of a heading followed by its lines.
 */
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "engine/layout/Layout.h"
#include "engine/text/RichText.h"
#include "game/arena/boss/BossRewardMessages.h"
#include "game/arena/boss/views/BossParts.h"
#include "game/guild/GuildMgr.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/lists/ListInArea.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVColor.h"

#include <algorithm>

namespace {

/// Those of one day, in the order of the log.
struct Day {
    std::string date;
    std::vector<BossAllotment> entries;
};

/// The newest day first.
std::vector<Day> byDays(const std::vector<BossAllotment>& log) {
    // Entries are grouped by the text of their date, so those of one day meet even when they
    // aren't neighbours in the log. Within a day they keep the log's order.
    std::vector<Day> days;
    for (const BossAllotment& entry : log) {
        const std::string date = getTimeString(entry.time, TimeForm::Date);
        auto day = std::ranges::find(days, date, &Day::date);
        // The insertion may move the vector's storage, so the iterator has to be taken anew from
        // its result before the entry is added.
        if (day == days.end()) day = days.insert(day, {date, {}});
        day->entries.push_back(entry);
    }
    // A day is created together with its first entry, so front() exists. That entry's time stands
    // for the day: 1480090000 is 90000 seconds after 1480000000, more than the 86400 of a day, so
    // these two fall into different groups and the later one comes first.
    std::ranges::stable_sort(days, std::greater(), [](const Day& day) { return day.entries.front().time; });
    return days;
}

std::unique_ptr<Node> createLine(const BossAllotment& entry) {
    auto cell = Layout::load("bossAllotment.layout");
    showPortrait(*cell, "", "");
    Node& place = cell->part("text");
    auto& line =
        place.make<RichText>(RichTextOptions{.color = QVColor::ricewhite, .width = place.size().width});
    // The order of the arguments has to fit the placeholders of WB_tips8: f_status, name, the box,
    // status, f_name.
    line.setMarkup(_TM("WB_tips8", _T(GuildMgr::getStrFromStatus(entry.f_status).text()), entry.name,
                       _T("item_name_" + entry.box_id), _T(GuildMgr::getStrFromStatus(entry.status).text()),
                       entry.f_name)
                       .text);
    line.align(anchor::left, {});
    return cell;
}

/// Who has given which of the guild's boxes to whom.
class BossDistributionLogView : public QVCommonFrame {
public:
    explicit BossDistributionLogView(const WorldBossDistributionLog& log)
        : QVCommonFrame({.title = "WB_tips5", .style = FRAME_STYLE::eMid}), log_(log.allot_log) {}

private:
    void createBase() override {
        QVScrollList& list = addListIn(content(), {8, 4});
        for (const Day& day : byDays(log_)) {
            auto head = Layout::load("bossAllotmentDay.layout");
            head->part<Label>("date").setText(Finished{day.date});
            list.addBindNode(day.date, std::move(head));
            for (const BossAllotment& entry : day.entries) {
                // The number runs on across the days to keep the keys of the list distinct. If the
                // first day has two lines, the second day begins with the third.
                const std::string name = text::of("line", ++lines_);
                auto line = createLine(entry);
                line->setName(name);
                list.addBindNode(name, std::move(line));
            }
        }
        list.layout();
    }

    const std::vector<BossAllotment> log_;
    int lines_ = 0;
};

const ViewRow<BossDistributionLogView> row{
    "app.WorldBoss.view.BossDistributionLogView",
    WorldBossDistributionLog{
        {{1480000000, "Aldous", "Corwin", 1, 3, "WBBOX1"}, {1480090000, "Ysolde", "Maren", 2, 4, "WBBOX2"}}}};

}  // namespace
