#pragma once

#include "base/Data.h"

#include <map>
#include <string>

/// A camp that is kept on the device, for battles that are started without one.
class LocalFormation {
public:
    /// Hero ids by team position.
    using Places = std::map<int, std::string>;

    /// Reads what is stored under the two keys.
    LocalFormation(const char* placesKey, const char* soldiersKey);

    const Places& getFormation() const { return places_; }
    void setFormation(Places places);
    /// "S1" for a hero without one.
    std::string getSoldierType(const std::string& heroId) const;
    /// A soldier's id, with or without a level: "S3_2".
    void setSoldierType(const std::string& heroId, const std::string& type);

    /// The camp list of a battle record, in ascending position.
    Data getBattleFormation() const;

private:
    const char *placesKey_, *soldiersKey_;
    Places places_;
    Data soldierTypes_;
};
