#pragma once

// The battles in tests/battle/recorded. They have tables of their own, so that balancing never touches them:
// a hash that changes means that the rules have changed, and the game server's must change with them.

#include "base/Files.h"
#include "battle/RecordReader.h"
#include "battle/tables/BattleTables.h"

#include <fstream>
#include <memory>
#include <stdexcept>

namespace recorded {

inline const std::string folder = "tests/battle/recorded/", config = folder + "config";

inline std::shared_ptr<const battle::BattleTables> tables() {
    return std::make_shared<const battle::BattleTables>(std::vector{config});
}

inline std::string text(const std::string& name) { return files::read(folder + name + ".json").value(); }

inline battle::BattleRecord record(const std::string& name, const battle::BattleTables& tables) {
    battle::RecordResult read = battle::readBattleRecordText(text(name), tables);
    if (!read) throw std::runtime_error(name + ": " + read.error);
    return std::move(read.record);
}

/// Each battle's name with the state hash of its replay.
inline std::vector<std::pair<std::string, std::uint64_t>> hashes() {
    std::vector<std::pair<std::string, std::uint64_t>> all;
    std::ifstream file(folder + "hashes.txt");
    std::string name;
    for (std::uint64_t hash = 0; file >> name >> std::hex >> hash;) all.emplace_back(name, hash);
    if (all.empty() || !file.eof()) throw std::runtime_error("the recorded hashes can't be read");
    return all;
}

}  // namespace recorded
