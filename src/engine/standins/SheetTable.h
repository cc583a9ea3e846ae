#pragma once

#include "base/Data.h"
#include "engine/drawing/LayerSheets.h"

#include <string>
#include <string_view>
#include <utility>
#include <vector>

class Resources;

/// Tells which frames a sheet would hold if it had been delivered, from "images/sheets.json", the frame
/// tables that this names, and the table of layered figures.
class SheetTable {
public:
    static constexpr std::string_view file = "images/sheets.json";

    explicit SheetTable(const Resources& resources);

    /// The file names of an animation's frames, or that of a single picture.
    using Frames = std::vector<std::string>;
    /// Of a sheet's bare name, such as "blue_MS1"; empty for one that the table lacks.
    std::vector<Frames> contentOf(std::string_view sheet) const;

private:
    std::vector<Frames> framesOfLayer(std::string_view sheet) const;

    std::vector<std::pair<std::string, Data>> sheets_;     ///< by pattern
    std::vector<std::pair<std::string, int>> animations_;  ///< with the number of their frames
    std::map<std::string, LayerSheets> layers_;            ///< by kind
};
