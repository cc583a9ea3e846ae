#pragma once

#include "base/Data.h"

#include <string>
#include <vector>

// What the server tells of soldiers and heroes. `readServerRecord<SoldierDataStruct>(data)` makes one.

/// An id and a value or count.
struct KV {
    std::string k, v;
};

/// The stock of one kind of soldier in the city.
struct SoldierDataStruct {
    std::string soldierId;
    int lv = 1;
    int sum = 0;  ///< with those who are hurt or on the march
    int hurt = 0;
    int march = 0;
    int currentCureNums = 0;  ///< being healed

    int currentCanUseNum() const { return sum - hurt - march; }
    void completed();
};

/// A running training.
struct SoldierTrainQueueDataStruct {
    std::string soldier_id;
    double endTime = 0;    ///< on the server's clock
    double totalTime = 0;  ///< seconds
    int num = 0;
    std::string buildingIdu;
};

struct HeroDataStruct {
    std::string heroId;
    int lv = 1;
    Data skills;
    Data skill_m;
    int military_lv = 1;
    double exp = 0;
    int star = 1;
    int quality = 1;
};

/// An army.
struct FormationDataStruct {
    int lord = 0;  ///< 0 when he stays behind, else his `LordState`
    std::vector<KV> hero;
    std::vector<KV> soldier;

    /// As the server reads it.
    Data data() const;
};
