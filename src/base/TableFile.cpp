/*
 * Looks through the folders in their given order, so a damaged copy in one falls back to the copy
 * in the next.
 */
#include "base/TableFile.h"

#include "base/Files.h"
#include "base/Json.h"
#include "base/Log.h"
#include "base/Text.h"

Data readTableFile(const std::vector<std::string>& folders, const std::string& name) {
    for (const auto& folder : folders) {
        const auto path = text::of(folder, "/", name, ".json");
        const auto json = files::read(path);
        // A missing copy gets no error here, unlike a damaged one.
        if (!json) continue;
        const auto [data, error] = readJson(*json);
        if (data.isContainer()) {
            log::info("reads the table ", name);
            return data;
        }
        log::error(path, ": ", error.empty() ? "not a table" : error);
    }
    return {};
}
