#include "localserver/Tables.h"

#include "base/Files.h"
#include "base/Json.h"

#include <stdexcept>

namespace localserver {

Data Tables::row(const std::string& table, const std::string& key) {
    Data& rows = tables_[table];
    if (!rows) {
        auto [read, error] = readJson(files::read(folder_ + "/" + table + ".json").value_or(""));
        if (!error.empty()) throw std::runtime_error(table + ": " + error);
        rows = std::move(read);
    }
    return rows[key];
}

}  // namespace localserver
