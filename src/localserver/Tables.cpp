/*
 * Reads each JSON table from the folder when it is first asked for and then keeps it, so later
 * changes to the file aren't seen.
 */
#include "localserver/Tables.h"

#include "base/Files.h"
#include "base/Json.h"
#include "battle/tables/BattleTables.h"

#include <stdexcept>

namespace localserver {

Data Tables::rows(const std::string& table) {
    Data& rows = tables_[table];
    if (!rows) {
        // On an error the entry stays unset, so the next call reads the file again.
        auto [read, error] = readJson(files::read(folder_ + "/" + table + ".json").value_or(""));
        if (!error.empty()) throw std::runtime_error(table + ": " + error);
        rows = std::move(read);
    }
    return rows;
}

std::shared_ptr<const battle::BattleTables> Tables::forBattle() {
    if (!forBattle_) forBattle_ = std::make_shared<const battle::BattleTables>(std::vector{folder_});
    return forBattle_;
}

}  // namespace localserver
