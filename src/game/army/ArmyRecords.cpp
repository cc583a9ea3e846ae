/*
 * Ties the keys of the server's records to the fields of the army structs, so that one reader can
 * fill them all, and turns a formation back into data for sending. Keys and field names differ in
 * places, such as "cnum" and "time", so a renamed field must keep its key. Ids and sums that a
 * record can't do without carry the message for their absence.
 */
#include "game/army/ArmyRecords.h"

#include "base/Log.h"
#include "base/Record.h"

namespace {

// Changes the caller's count in place: -3 is logged and becomes 0, while 0 and above stay as they
// are.
void refuseNegative(int& count, const std::string& soldier) {
    if (count >= 0) return;
    log::warn("soldier ", soldier, ": a count of ", count);
    count = 0;
}

}  // namespace

template <>
Fields<KV> fieldsOf() {
    return {{"k", &KV::k}, {"v", &KV::v}};
}

template <>
Fields<SoldierDataStruct> fieldsOf() {
    return {
        {"soldier_id", &SoldierDataStruct::soldierId, required("SoldierDataStruct soldier_id is nil")},
        {"lv", &SoldierDataStruct::lv},
        {"sum", &SoldierDataStruct::sum, required("SoldierDataStruct sum is nil")},
        {"hurt", &SoldierDataStruct::hurt},
        {"march", &SoldierDataStruct::march},
        {"cnum", &SoldierDataStruct::currentCureNums},
    };
}

void SoldierDataStruct::completed() {
    // Each count is mended by itself, without regard to the others, and currentCureNums is not
    // among them.
    for (int* count : {&sum, &hurt, &march}) refuseNegative(*count, soldierId);
}

// buildingIdu has no key here, so these fields don't fill it.
template <>
Fields<SoldierTrainQueueDataStruct> fieldsOf() {
    return {
        {"soldier_id", &SoldierTrainQueueDataStruct::soldier_id},
        {"time", &SoldierTrainQueueDataStruct::endTime},
        {"total_time", &SoldierTrainQueueDataStruct::totalTime},
        {"num", &SoldierTrainQueueDataStruct::num},
    };
}

template <>
Fields<HeroDataStruct> fieldsOf() {
    return {
        {"id", &HeroDataStruct::heroId, required("HeroDataStruct id is nil")},
        {"lv", &HeroDataStruct::lv},
        {"skills", &HeroDataStruct::skills},
        {"skill_m", &HeroDataStruct::skill_m},
        {"military_lv", &HeroDataStruct::military_lv},
        {"exp", &HeroDataStruct::exp},
        {"star", &HeroDataStruct::star},
        {"quality", &HeroDataStruct::quality},
    };
}

template <>
Fields<FormationDataStruct> fieldsOf() {
    return {
        {"lord", &FormationDataStruct::lord},
        {"hero", &FormationDataStruct::hero},
        {"soldier", &FormationDataStruct::soldier},
    };
}

// Entries keep their order, and both k and v go out as strings, even where v is a count. An empty
// army still sends both lists, empty.
Data FormationDataStruct::data() const {
    const auto list = [](const std::vector<KV>& entries) {
        Data made = Data::list();
        for (const KV& entry : entries) made.append(Data::map({{"k", entry.k}, {"v", entry.v}}));
        return made;
    };
    return Data::map({{"lord", lord}, {"hero", list(hero)}, {"soldier", list(soldier)}});
}
