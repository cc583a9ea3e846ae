/*
 * Ties the columns of two sample tables to the fields of their row types and defines the tables
 * that are read through them.
 */
#include "game/guild/home/GuildSampleTables.h"

template <>
Fields<SampleRallyRow> fieldsOf() {
    return {{"name1", &SampleRallyRow::name1, required},
            {"name2", &SampleRallyRow::name2, required},
            {"times", &SampleRallyRow::times, required},
            {"type", &SampleRallyRow::type, required}};
}
template <>
Fields<SampleRankRow> fieldsOf() {
    // Of all these columns only uid isn't marked as required.
    return {{"name", &SampleRankRow::name, required},
            {"uid", &SampleRankRow::uid},
            {"sword", &SampleRankRow::sword, required}};
}

const ConfigTable<SampleRallyRow> sampleRallies{"guild_sample_rallies"};
const ConfigTable<SampleRankRow> sampleRanking{"guild_sample_ranking"};
