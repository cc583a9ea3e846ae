/*
 * Decides which pages the theme event offers at this moment and where a task's button leads.
 * listThemeEntries starts with the topic page and then appends the others in a fixed order, each
 * only if its time or its switch in the config allows it and, where it depends on a table, that
 * table has rows. It hands back names and creating functions, so no page is built before it is
 * chosen.
 */
#include "core/ServerClock.h"
#include "game/activity/theme/ThemeActivityMgr.h"
#include "game/activity/theme/views/ThemePages.h"
#include "game/gifts/OfferMessages.h"
#include "game/hud/JumpEntryMgr.h"

#include <utility>

std::vector<ThemeEntry> listThemeEntries() {
    const ActivityInfo& info = gThemeActivityMgr->info();
    const themeActivityConfig& config = gThemeActivityMgr->config();
    const ThemeTimeRow times = config.getTimeData();
    // The time is read once, so the entries that use this test are judged at the same moment. Both
    // limits are exclusive and both must be set: from 100 to 200, 150 is within, but 100 and 200
    // are not.
    const auto isWithin = [now = getServerTime()](std::optional<double> start, std::optional<double> end) {
        return start && end && *start < now && now < *end;
    };

    std::vector<ThemeEntry> entries{{"word_CurrentTopic", createThemeTopicPage}};
    const auto add = [&](Words name, std::function<std::unique_ptr<Node>()> create) {
        entries.push_back({std::move(name), std::move(create)});
    };
    // The entry is named by the first row of its type; a type without rows adds nothing.
    const auto addTasks = [&](int type, std::function<std::unique_ptr<Node>()> create) {
        if (const auto rows = config.getTaskDataByType(type); !rows.empty())
            add(Words::key(rows.front().panel_key), std::move(create));
    };

    if (isWithin(info.shop1.start, info.shop1.end) && config.getMountBoxData().size())
        add("mt4_panel_1", createMountBoxPage);
    // Collection is added here to stand ahead of the other task pages; the loop further down skips
    // it, or it would appear twice.
    if (info.task_time_arr.contains(theme::collection))
        addTasks(theme::collection, createThemeCollectionPage);
    if (info.rank_time && isWithin(info.rank_time->start_time, info.rank_time->end_time) &&
        config.getRankData().size())
        add(Words::key(times.rank_name), createThemeRankPage);
    if (isWithin(info.eggs_start, info.eggs_end)) add("eggs_name_1", createThemeEggPage);
    if (config.checkLotteryOpen() && config.getLotteryData().size())
        add("lottery_name_1", createThemeLotteryPage);
    for (const auto& [type, time] : info.task_time_arr)
        if (type != theme::collection) addTasks(type, [type = type] { return createThemeTaskPage(type); });
    if (config.checkMountStoreOpen() && config.getMountStoreData().size())
        add("mount_panel_1", createMountShopPage);
    // The config may name the shop itself; an empty name falls back to store_name_1.
    if (config.checkStoreOpen() && config.getStoreData().size())
        add(Words::key(times.store_name.empty() ? "store_name_1" : times.store_name), createThemeShopPage);
    if (isWithin(info.king_start, info.king_end)) add("kingGift_tips4", createKingGiftPage);
    return entries;
}

// Types 1, 6 and 10 share one destination. A type not listed here does nothing.
void onClickGoBtn(int taskType) {
    switch (taskType) {
        case 1:
        case 6:
        case 10:
            return gJumpEntryMgr->goTo("guild");
        case 2:
            return gJumpEntryMgr->goTo("dungeon_entry");
        case 3:
            return gJumpEntryMgr->goTo("arena_npc");
        case 7:
            return void(gSceneMgr->getScene().openView(TotalPayment{}));
        case 12:
            return gJumpEntryMgr->goTo("ancient_expedition");
        default:
            return;
    }
}
