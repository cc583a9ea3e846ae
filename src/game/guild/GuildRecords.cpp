/*
 * Ties the server's keys to the members of the guild records and does what a table of keys can't:
 * it joins the two halves of the own guild, names and orders gift boxes, builds the ids of help
 * requests and fills in a flag. `readServerRecord` and `readServerEntry` are asked for a record by
 * its type, and the `fieldsOf` specialisation for that type lists its keys. Nested records stand
 * before those that hold them, since a specialisation must be declared before anything that would
 * instantiate it.
 */
#include "game/guild/GuildRecords.h"

#include "base/Record.h"
#include "base/Text.h"
#include "core/tables/ServerRecord.h"

#include <algorithm>

template <>
Fields<GuildWonder> fieldsOf() {
    return {{"type", &GuildWonder::type},
            {"wonderId", &GuildWonder::wonderId},
            {"status", &GuildWonder::status},
            {"pkEndTime", &GuildWonder::pkEndTime},
            {"nextOpenTime", &GuildWonder::nextOpenTime}};
}
template <>
Fields<GuildCenterMessage::Place> fieldsOf() {
    using Place = GuildCenterMessage::Place;
    return {{"k", &Place::k}, {"x", &Place::x}, {"y", &Place::y}};
}
template <>
Fields<GuildCenterMessage> fieldsOf() {
    return {{"msg", &GuildCenterMessage::msg}, {"pos", &GuildCenterMessage::pos}};
}

// Keys and members often differ in name: `cuid` and `cu_name` are the leader's, and `wait` fills
// `moduleSet`. A key must stay as the server spells it, while a member can be renamed freely along
// with its uses.
template <>
Fields<GuildRankDataStruct> fieldsOf() {
    using Guild = GuildRankDataStruct;
    return {
        {"gid", &Guild::guildId, required},
        {"g_name", &Guild::guildName},
        {"g_s_name", &Guild::guildShortName},
        {"g_img", &Guild::guildFlag},
        {"rank", &Guild::rank},
        {"cuid", &Guild::uid},
        {"cu_name", &Guild::leaderName},
        {"head", &Guild::head},
        {"s_id", &Guild::serverId},
        {"g_sword", &Guild::power},
        {"member", &Guild::number},
        {"maxmember", &Guild::maxNumber},
        {"lang", &Guild::lang},
        {"status", &Guild::status},
        {"wait", &Guild::moduleSet},
        {"group_gold", &Guild::guildGold},
        {"inner_message", &Guild::inner_message},
        {"outer_message", &Guild::outer_message},
        {"wonder", &Guild::wonder},
        {"center_message", &Guild::center_message},
        {"recruit_num", &Guild::recruit_num},
        {"join", &Guild::join},
    };
}

// `guild` has no key here, because its fields lie beside these and not in a record of their own.
template <>
Fields<OwnGuild> fieldsOf() {
    return {{"group_gold_cur", &OwnGuild::group_gold_cur},
            {"group_gold_max", &OwnGuild::group_gold_max},
            {"reset_time", &OwnGuild::reset_time}};
}
OwnGuild readOwnGuild(const Data& group) {
    auto own = readServerRecord<OwnGuild>(group);
    // The same data is read a second time with the other table of keys. This has to follow the
    // first read, which creates `own`.
    own.guild = readServerRecord<GuildRankDataStruct>(group);
    return own;
}

template <>
Fields<MyGuildRankDataStruct> fieldsOf() {
    return {
        {"uidk", &MyGuildRankDataStruct::uidk, required},
        {"rank", &MyGuildRankDataStruct::rank, required},
        {"name", &MyGuildRankDataStruct::name},
        {"sword", &MyGuildRankDataStruct::sword},
    };
}

// `sword` fills `power` as a number here, whereas a guild's `g_sword` is kept as text.
template <>
Fields<GuildMemberDataStruct> fieldsOf() {
    using Member = GuildMemberDataStruct;
    return {
        {"uid", &Member::uid},
        {"name", &Member::name},
        {"nickname", &Member::nickname},
        {"head", &Member::head},
        {"img", &Member::img},
        {"sword", &Member::power},
        {"kill_num", &Member::killNum},
        {"status", &Member::status},
        {"k", &Member::kingdom},
        {"x", &Member::x},
        {"y", &Member::y},
        {"online", &Member::isOnline},
        {"last_login_time", &Member::lastLoginTime},
    };
}

template <>
Fields<GuildApplyDataStruct> fieldsOf() {
    using Applicant = GuildApplyDataStruct;
    return {
        {"uid", &Applicant::uid},     {"name", &Applicant::name},
        {"head", &Applicant::head},   {"img", &Applicant::img},
        {"lv", &Applicant::lv},       {"vip", &Applicant::vip},
        {"sword", &Applicant::power}, {"kill_num", &Applicant::killNum},
        {"time", &Applicant::time},
    };
}

// `userId` isn't among the fields, as the server gives it as the key above the requests. Whoever
// reads them has to set it before `getId()` is of use.
template <>
Fields<GuildHelpDataStruct> fieldsOf() {
    using Help = GuildHelpDataStruct;
    return {
        {"type", &Help::type, required},
        {"name", &Help::name},
        {"head", &Help::head},
        {"img", &Help::img},
        {"current", &Help::beHelpedCount},
        {"max", &Help::max},
        {"start_time", &Help::startTime, required},
        {"end_time", &Help::endTime, required},
        {"idu", &Help::idu},
        {"build_id", &Help::build_id},
        {"lv", &Help::build_lv},
        {"tech_id", &Help::tech_id},
        {"tech_lv", &Help::tech_lv},
        {"soldier_id", &Help::soldier_id},
        {"soldier_lv", &Help::soldier_lv},
    };
}

// `giftId` is missing here on purpose: it comes from the entry's place or key, which
// `readGuildGifts` sees.
template <>
Fields<GuildGiftDataStruct> fieldsOf() {
    using Gift = GuildGiftDataStruct;
    return {{"type", &Gift::type}, {"item", &Gift::item}, {"time", &Gift::time}, {"reward", &Gift::reward}};
}
std::vector<GuildGiftDataStruct> readGuildGifts(const Data& gifts) {
    std::vector<GuildGiftDataStruct> read;
    gifts.each([&](std::string_view key, const Data& data) {
        const auto gift = readServerEntry<GuildGiftDataStruct>(data);
        // A skipped entry doesn't shift the ids of later ones, since they come from the key and
        // not from the size of `read`. If the second of three is skipped, "0" and "2" remain.
        if (!gift) return;
        read.push_back(*gift);
        // A list's keys count from 1 but the ids from 0, so key "3" becomes "2". A map's key is
        // the id already.
        read.back().giftId = gifts.isList() ? text::of(text::toWhole(key).value_or(1) - 1) : std::string(key);
    });
    // `false` sorts before `true`, and the negated time puts later ends first: unopened boxes with
    // times 100 and 300 and an opened one with 500 come out as 300, 100, 500. The current time
    // plays no part, so an expired box that was never opened still precedes the opened ones. Equal
    // boxes keep the server's order.
    std::ranges::stable_sort(
        read, {}, [](const GuildGiftDataStruct& gift) { return std::pair(gift.isOpened(), -gift.time); });
    return read;
}

std::string GuildHelpDataStruct::getId() const {
    // The empty string at the end makes the whole choice a temporary copy, whose life the
    // reference extends to the end of the method. For any other kind the id ends in an underscore,
    // and requests of that kind by one member share it.
    const std::string& subject = type == G_H_Help::Building         ? idu
                                 : type == G_H_Help::Technology     ? tech_id
                                 : type == G_H_Help::UpgradeSoldier ? soldier_id
                                                                    : std::string();
    return text::of(userId, "_", static_cast<int>(type), "_", subject);
}

// The flag's key is `gimg` here but `g_img` in a guild's record.
template <>
Fields<GuildDiplomacyDataStruct> fieldsOf() {
    using Message = GuildDiplomacyDataStruct;
    return {
        {"gid", &Message::guildId},
        {"g_name", &Message::guildName},
        {"g_s_name", &Message::guildShortName},
        {"gimg", &Message::guildFlag},
        {"msg", &Message::msg},
        {"name", &Message::userName},
        {"uidk", &Message::userUidk},
        {"head", &Message::head},
        {"img", &Message::img},
        {"time", &Message::time},
    };
}

// `guildFlag` has no default in this record, so an empty one gets the flag with which
// `GuildRankDataStruct` starts.
void GuildDiplomacyDataStruct::completed() {
    if (guildFlag.empty()) guildFlag = "BAN1";
}
