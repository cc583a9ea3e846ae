// The target of `tools/fuzz battle`: whatever the record reader accepts must run to its end.

#include "base/Json.h"
#include "battle/BattleBase.h"
#include "battle/RecordReader.h"
#include "battle/tables/BattleTables.h"

#include <cstdlib>

extern "C" int LLVMFuzzerTestOneInput(const char* bytes, std::size_t size) {
    static const auto tables = std::make_shared<const battle::BattleTables>(
        std::vector<std::string>{"tests/battle/recorded/config"});
    if (!tables->isComplete()) std::abort();

    auto [record, error] = battle::readBattleRecordText({bytes, size}, *tables);
    if (!error.empty()) return 0;
    battle::BattleBase rerun(tables, std::move(record), {.isReplay = true});
    rerun.runToEnd();
    // A server must be able to read the result.
    if (!readJson(writeJson(rerun.statistics().getData()))) std::abort();
    return 0;
}
