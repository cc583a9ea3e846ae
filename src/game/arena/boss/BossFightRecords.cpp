/*
 * Lists the fields by which the server's answers about boss fights become records. The outer
 * records, `BossFight`, `BossDistribution` and `BossAllotments`, hold lists of the inner ones,
 * whose entries are read by their own field lists here. The code has no logic beyond this mapping;
 * a key must match the server's spelling.
 */
#include "game/arena/boss/BossFightRecords.h"

#include "base/Record.h"

template <>
Fields<BossFighter> fieldsOf() {
    using Row = BossFighter;
    return {{"rank", &Row::rank}, {"name", &Row::name}, {"g_name", &Row::g_name},
            {"harm", &Row::harm}, {"img", &Row::img},   {"head", &Row::head}};
}

template <>
Fields<BossGuild> fieldsOf() {
    using Row = BossGuild;
    return {{"rank", &Row::rank},
            {"gid", &Row::gid},
            {"g_name", &Row::g_name},
            {"cu_name", &Row::cu_name},
            {"harm", &Row::harm}};
}

template <>
Fields<BossFight> fieldsOf() {
    using Row = BossFight;
    // `rank` and `group_rank` are whole lists here, while the same keys are plain numbers inside
    // their rows and in `BossDistribution`.
    return {{"rank", &Row::rank},
            {"group_rank", &Row::group_rank},
            {"my_rank", &Row::my_rank},
            {"my_harm", &Row::my_harm},
            {"end_time", &Row::end_time}};
}

template <>
Fields<BossBox> fieldsOf() {
    // A box without its item is useless, so `box_id` is required; a missing count leaves 0.
    return {{"box_id", &BossBox::box_id, required}, {"box_num", &BossBox::box_num}};
}

template <>
Fields<BossGuildMember> fieldsOf() {
    using Row = BossGuildMember;
    return {{"rank", &Row::rank}, {"uid_w", &Row::uid_w}, {"name", &Row::name},
            {"harm", &Row::harm}, {"img", &Row::img},     {"head", &Row::head}};
}

template <>
Fields<BossDistribution> fieldsOf() {
    using Row = BossDistribution;
    return {{"reward", &Row::reward}, {"group_info", &Row::group_info}, {"group_rank", &Row::group_rank}};
}

template <>
Fields<BossAllotment> fieldsOf() {
    using Row = BossAllotment;
    return {{"time", &Row::time},         {"name", &Row::name},     {"f_name", &Row::f_name},
            {"f_status", &Row::f_status}, {"status", &Row::status}, {"box_id", &Row::box_id}};
}

template <>
Fields<BossAllotments> fieldsOf() {
    return {{"allot_log", &BossAllotments::allot_log}};
}
