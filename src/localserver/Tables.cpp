#include "localserver/Tables.h"

#include "base/Files.h"
#include "base/Json.h"

#include <stdexcept>

namespace localserver {

Data Tables::rows(const std::string& table) {
    Data& rows = tables_[table];
    if (!rows) {
        auto [read, error] = readJson(files::read(folder_ + "/" + table + ".json").value_or(""));
        if (!error.empty()) throw std::runtime_error(table + ": " + error);
        rows = std::move(read);
    }
    return rows;
}

}  // namespace localserver
