#pragma once

#include "base/Data.h"

#include <map>
#include <memory>
#include <string>

namespace battle {
class BattleTables;
}

namespace localserver {

/// The config tables of the game, as they are in their files.
class Tables {
public:
    Tables() = default;
    explicit Tables(std::string folder) : folder_(std::move(folder)) {}

    /// Nothing for a row that there isn't.
    Data row(const std::string& table, const std::string& key) { return rows(table)[key]; }
    Data rows(const std::string& table);
    /// The same files as the rules of a battle read them.
    std::shared_ptr<const battle::BattleTables> forBattle();

private:
    std::string folder_;
    std::map<std::string, Data> tables_;
    std::shared_ptr<const battle::BattleTables> forBattle_;
};

}  // namespace localserver
