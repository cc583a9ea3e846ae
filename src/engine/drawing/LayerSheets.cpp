/*
 * Tells the record reader which fields a table of sheets has, and lists a sheet's animations as
 * every combination of part, action and direction, with their names and frame counts.
 */
#include "engine/drawing/LayerSheets.h"

#include "base/Text.h"

template <>
Fields<LayerSheets::Sheet> fieldsOf() {
    return {{"actions", &LayerSheets::Sheet::actions}, {"directions", &LayerSheets::Sheet::directions}};
}
template <>
Fields<LayerSheets> fieldsOf() {
    return {{"parts", &LayerSheets::parts},
            {"directions", &LayerSheets::directions, required},
            {"actions", &LayerSheets::actions, required},
            {"sheets", &LayerSheets::sheets, required}};
}

std::string layerAnimationName(std::string_view kind, std::string_view id, std::string_view part,
                               std::string_view action, int direction) {
    return text::of(kind, '_', id, part.empty() ? "" : "_", part, '_', action, '_', direction);
}

std::vector<LayerSheets::Run> LayerSheets::animationsOf(std::string_view kind, const std::string& id) const {
    const auto sheet = sheets.find(id);
    if (sheet == sheets.end()) return {};
    std::map<std::string, int> all = sheet->second.actions;
    // `insert` keeps what is there, so the sheet's own counts win: own run 8 with common run 6 and
    // stand 4 gives run 8, stand 4.
    all.insert(actions.begin(), actions.end());

    std::vector<Run> runs;
    // One empty part keeps the loop running once for kinds without parts; the name then omits it.
    for (const std::string& part : parts.empty() ? std::vector<std::string>{""} : parts)
        for (const auto& [action, frames] : all) {
            const auto own = sheet->second.directions.find(action);
            // A sheet's own directions for an action replace the common ones and are not added to
            // them.
            for (const int direction : own == sheet->second.directions.end() ? directions : own->second)
                runs.push_back({layerAnimationName(kind, id, part, action, direction), frames});
        }
    return runs;
}
