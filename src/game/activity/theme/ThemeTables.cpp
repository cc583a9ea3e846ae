/*
 * Reads the tables of one theme and tells from them which of its parts run now. The constructor
 * settles the name of each table from its kind, the theme and the channel. The times lie in a
 * table with one entry per field, which getTimeData() gathers into a single record; the checks
 * call it afresh each time and compare the result with the server's clock.
 */
#include "game/activity/theme/ThemeTables.h"

#include "base/Log.h"
#include "core/Channel.h"
#include "core/ServerClock.h"
#include "core/language/TimeTexts.h"
#include "engine/Engine.h"
#include "engine/Resources.h"

#include <algorithm>

template <>
Fields<ThemeTaskRow> fieldsOf() {
    return {{"condition", &ThemeTaskRow::condition, required},
            {"task_key", &ThemeTaskRow::task_key, required},
            {"reward", &ThemeTaskRow::reward},
            {"panel_key", &ThemeTaskRow::panel_key},
            {"picture_key", &ThemeTaskRow::picture_key}};
}
template <>
Fields<ThemeTimeRow> fieldsOf() {
    return {{"eggs_start", &ThemeTimeRow::eggs_start},
            {"eggs_end", &ThemeTimeRow::eggs_end},
            {"mount_store_start", &ThemeTimeRow::mount_store_start},
            {"mount_store_end", &ThemeTimeRow::mount_store_end},
            {"mount_exchange_start", &ThemeTimeRow::mount_exchange_start},
            {"mount_exchange_end", &ThemeTimeRow::mount_exchange_end},
            {"king_start", &ThemeTimeRow::king_start},
            {"king_end", &ThemeTimeRow::king_end},
            {"rank_start", &ThemeTimeRow::rank_start},
            {"rank_end", &ThemeTimeRow::rank_end},
            {"lottery_open", &ThemeTimeRow::lottery_open},
            {"store_open", &ThemeTimeRow::store_open},
            {"rank_name", &ThemeTimeRow::rank_name},
            {"rank_picture", &ThemeTimeRow::rank_picture},
            {"rank_key", &ThemeTimeRow::rank_key},
            {"rank_type", &ThemeTimeRow::rank_type},
            {"like_limit", &ThemeTimeRow::like_limit},
            {"store_name", &ThemeTimeRow::store_name},
            {"store_picture", &ThemeTimeRow::store_picture},
            {"store_describe", &ThemeTimeRow::store_describe}};
}
template <>
Fields<ThemeRankReward> fieldsOf() {
    return {{"reward", &ThemeRankReward::reward}, {"like_reward", &ThemeRankReward::like_reward}};
}
template <>
Fields<ThemePrize> fieldsOf() {
    return {{"reward", &ThemePrize::reward, required}, {"consume", &ThemePrize::consume}};
}
template <>
Fields<ThemeGood> fieldsOf() {
    return {{"sell_item", &ThemeGood::sell_item, required},
            {"consume_item", &ThemeGood::consume_item, required},
            {"limit", &ThemeGood::limit}};
}
template <>
Fields<MountBoxRow::Price> fieldsOf() {
    return {{"price", &MountBoxRow::Price::price, required},
            {"original_price", &MountBoxRow::Price::original_price}};
}
template <>
Fields<MountBoxRow::Prices> fieldsOf() {
    return {{"D", &MountBoxRow::Prices::D, required}};
}
template <>
Fields<MountBoxRow> fieldsOf() {
    return {{"item_receive", &MountBoxRow::item_receive, required},
            {"gift", &MountBoxRow::gift},
            {"buy_price", &MountBoxRow::buy_price, required}};
}
template <>
Fields<EggPrizeRow> fieldsOf() {
    return {{"type", &EggPrizeRow::type}, {"reward", &EggPrizeRow::reward, required}};
}

// This name is written out in full, ending included, and doesn't pass through tableOf(), so
// neither theme nor channel changes which table is read.
const ConfigTable<EggPrizeRow> eggPrizes{"themeactivity_new_lottery_CHILDREN_FB"};

namespace {

// Builds the table's name without ".json". For the kind "task" and the theme "x" the stem is
// "themeactivity_task_x"; on Qzone it becomes "themeactivity_task_x_QQ" if that file is there, and
// "themeactivity_task_x_FB" if not. The usual ending is returned without a look at whether its
// file exists.
std::string tableOf(const char* kind, const std::string& theme) {
    constexpr const char* usual = "_FB";
    const char* edition = isChannel(ChannelType::PLATFORM_QZONE)    ? "_QQ"
                          : isChannel(ChannelType::PLATFORM_Russia) ? "_VK"
                                                                    : usual;
    const std::string table = text::of("themeactivity_", kind, "_", theme);
    return table + (engine().resources().has(table + edition + ".json") ? edition : usual);
}

bool isNow(const std::string& start, const std::string& end) {
    // One missing end is enough to keep a part closed, even if the other is set. Both ends belong
    // to the span, so a part is open in its very first and very last second.
    if (start.empty() || end.empty()) return false;
    const double now = getServerTime();
    return double(changeTimeToSec(start)) <= now && now <= double(changeTimeToSec(end));
}

}  // namespace

themeActivityConfig::themeActivityConfig(const std::string& theme)
    : tasks_(tableOf("task", theme)),
      times_(tableOf("time", theme)),
      ranks_(tableOf("rank", theme)),
      lottery_(tableOf("lottery", theme)),
      store_(tableOf("store", theme)),
      mountStore_(tableOf("mount_store", theme)),
      mountBoxes_(tableOf("mount_box_price", theme)) {}

themeActivityConfig::Tasks themeActivityConfig::getTaskDataByType(int type) const {
    // A copy, so that sorting leaves the table itself in its order. A type without rows is logged
    // and yields an empty list, which callers must expect.
    Tasks rows = tasks_[type];
    if (rows.empty()) log::error(tasks_.name(), ": no rows for the type ", type);
    // Conditions of 50, 10 and 20 come out as 10, 20, 50, so the task that asks for 50 is claimed
    // as row 3. Rows with equal conditions keep the table's order, which holds their numbers
    // steady from call to call.
    std::ranges::stable_sort(rows, {}, &ThemeTaskRow::condition);
    return rows;
}

ThemeTimeRow themeActivityConfig::getTimeData() const {
    // Here the table's keys are field names and not row numbers: an entry "eggs_start" becomes the
    // field of that name.
    Data record = Data::map();
    for (const auto& [field, value] : times_) record.set(field, value);
    // If no record can be read, the defaults stand in: empty times and zeros, with which all the
    // checks for open parts answer no.
    return readRecord<ThemeTimeRow>(record, times_.name()).value_or(ThemeTimeRow{});
}

bool themeActivityConfig::checkEggOpen() const {
    const ThemeTimeRow row = getTimeData();
    return isNow(row.eggs_start, row.eggs_end);
}
bool themeActivityConfig::checkMountStoreOpen() const {
    const ThemeTimeRow row = getTimeData();
    return isNow(row.mount_store_start, row.mount_store_end);
}
// The boxes follow the mount_exchange times; the mount_store times belong to the shop above.
bool themeActivityConfig::checkMountBoxOpen() const {
    const ThemeTimeRow row = getTimeData();
    return isNow(row.mount_exchange_start, row.mount_exchange_end);
}
bool themeActivityConfig::checkKingGiftOpen() const {
    const ThemeTimeRow row = getTimeData();
    return isNow(row.king_start, row.king_end);
}
// Goes by the theme's table alone. The rank_time that the server sends in ActivityInfo isn't
// consulted.
bool themeActivityConfig::checkRankOpen() const {
    const ThemeTimeRow row = getTimeData();
    return isNow(row.rank_start, row.rank_end);
}
