/*
 * Shows who has helped the player, grouped under headings that tell how long ago it was. The view
 * asks for the log when it is built, and the reply goes to `fill`. There the entries are sorted by
 * their `Age`, a heading is put before each new age, and `createContent` makes the rows. `workOf`
 * turns an entry into a description and a level.
 */
#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "game/city/CityMgr.h"
#include "game/guild/GuildLooks.h"
#include "game/guild/GuildMgr.h"
#include "game/guild/help/GuildHelpMessages.h"
#include "game/guild/views/GuildFrame.h"
#include "ui/lists/ListInArea.h"
#include "ui/screens/Views.h"
#include "ui/widgets/Portraits.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>
#include <cmath>

namespace {

/// How long ago something was: a class of its own for seconds, minutes, hours and days.
struct Age {
    // `kind` is an index into `ages` and is compared before `number`, so 59 seconds sort before 1
    // minute. The order of the two members matters for that.
    std::size_t kind = 0;
    int number = 0;
    auto operator<=>(const Age&) const = default;
};
// Seconds in a unit and the text for it. They must ascend, since `ageOf` stops at the first unit
// that is too long.
constexpr std::pair<double, const char*> ages[] = {
    {1, "company_second_time"}, {60, "word_timeTips1"}, {3600, "island_hoursAgo"}, {86400, "word_timeTips3"}};

// Takes the largest unit that fits and rounds down: 7300 s passes 60 and 3600 but not 86400, and
// 7300 / 3600 gives 2 hours. A time slightly in the future, from clocks that differ, counts as 0
// seconds.
Age ageOf(double seconds) {
    std::size_t kind = 0;
    while (kind + 1 < std::size(ages) && seconds >= ages[kind + 1].first) ++kind;
    return {kind, int(std::floor(std::max(0.0, seconds) / ages[kind].first))};
}

struct Work {
    Finished description;
    // At 0 the row's level text isn't set.
    int lv = 0;
};

/// The building is known by its kind, or else by its place in the player's own city.
std::string buildingOf(const Data& help) {
    if (help["build_id"]) return help["build_id"].text();
    // The slot is looked up in the city as it is now, so a building that is gone gives an empty id
    // and the row has no description.
    const auto* building = gCityMgr->buildings.getBuildingById(int(help["idu"].whole()));
    return building ? building->build_id : "";
}

Work workOf(const Data& help) {
    // Without an id the description stays empty, instead of a sentence with a gap where the name
    // belongs.
    const auto named = [](const char* key, const std::string& id, const std::string& name) {
        return id.empty() ? Finished{} : _T(key, "", name);
    };
    // A level that the entry lacks counts as 1.
    const auto level = [&](const char* field) { return int(help[field].whole(1)); };
    switch (static_cast<G_H_Help>(help["type"].whole())) {
        case G_H_Help::Building: {
            const std::string id = buildingOf(help);
            return {id.empty() ? Finished{} : _T("goddess_helpYouBuild", _T("build_name_" + id).text),
                    int(help["lv"].whole())};
        }
        case G_H_Help::Technology: {
            const std::string id = help["tech_id"].text();
            return {named("goddess_helpYouStudy", id, nameOfResearch(id)), level("tech_lv")};
        }
        case G_H_Help::UpgradeSoldier: {
            const std::string id = help["soldier_id"].text();
            return {named("goddess_helpYouUpgrade", id, _T("arms_name_" + id).text), level("soldier_lv")};
        }
    }
    // A type that isn't known here gives an empty description and no level, but the helper's name
    // is still shown.
    return {};
}

std::unique_ptr<Node> createTime(const Age& age) {
    auto heading = Layout::load("guildAssistLogTime.layout");
    heading->part<Label>("time").setText(_T(ages[age.kind].second, age.number));
    return heading;
}

std::unique_ptr<Node> createContent(const Data& help) {
    constexpr float margin = 8;
    auto entry = Layout::load("guildAssistLogRow.layout");
    entry->part("portrait").add(newHeroImg(help["img"].text(), help["head"].text()));
    entry->part<Label>("name").setText(Finished{"[" + help["name"].text() + "]"});
    const Work work = workOf(help);
    entry->part<Label>("work").setText(Finished{std::string(text::trimmed(work.description.text))});
    if (work.lv > 0) entry->part<Label>("level").setText(Finished{text::of(_T("Lv_tips"), work.lv)});
    // Laid out after the texts are set, since their lengths decide its width. It is then shrunk to
    // the room right of its start: in an entry 600 wide with the line at 100, 600 - 100 - 8 leaves
    // 492.
    auto& line = entry->part<LayoutBox>("line");
    line.layOut();
    line.shrinkTo(entry->size().width - line.position().x - margin);
    return entry;
}

}  // namespace

/// Who has shortened the player's works, the latest first.
class GuildAssistLogView : public GuildFrame {
public:
    GuildAssistLogView() : GuildFrame({.title = "word_record", .style = FRAME_STYLE::eMidEx1}) {}

private:
    void createBase() override {
        const Layout& page = content().add(Layout::load("guildAssistLog.layout"));
        page.part<QVButton>("btnReturn").onClicked([this] { onClose(); });
        // The view may be closed before the reply comes, and `page` would then refer to a node
        // that is gone. `me` is tested before `page` is touched.
        gGuildMgr->help.checkHelpLog([&page, me = scope().watch()](const auto& reply) {
            if (me) fill(page, reply.answer["help_log"].values());
        });
    }

    static void fill(const Layout& page, const std::vector<Data>& helps) {
        // A multimap, because several helps can have the same age; a plain map would keep one of
        // them. The smallest age comes first, which puts the latest help on top.
        std::multimap<Age, Data> byAge;
        for (const Data& help : helps)
            if (help.isContainer()) byAge.emplace(ageOf(getServerTime() - help["time"].number()), help);
        page.part("none").setVisible(byAge.empty());

        QVScrollList& list = addListIn(page.part("rows"));
        // Points to a key in `byAge`, which isn't changed during the loop. Helps from 130 and 170
        // seconds ago are both 2 minutes old and share one heading.
        const Age* last = nullptr;
        for (const auto& [age, help] : byAge) {
            // The list's present length makes the names differ from row to row. The heading and
            // its row share the number, hence the prefixes.
            const std::string key = text::of(list.getAllBindItems().size());
            if (!last || *last != age) list.addBindNode("time" + key, createTime(age));
            list.addBindNode("help" + key, createContent(help));
            last = &age;
        }
        list.layout();
    }
};

static const ViewRow<GuildAssistLogView> row{"app.View.Guild.GuildAssistLogView", GuildAssistLog{}};
