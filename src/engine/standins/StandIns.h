#pragma once

#include "engine/drawing/Image.h"

#include <memory>
#include <mutex>
#include <string>
#include <string_view>
#include <vector>

class DrawnPictures;
class Resources;
class SheetTable;
struct LoosePicture;

/// Draws the pictures that the game's artists have not delivered yet.
///
/// The tables "images/*.json" list file names and patterns, each with a look and perhaps a size; the first
/// match counts:
///
///     {"white_80_80.png": "rim white", "*_80_80.png": "icon", "10000_*.jpg": ["tile", 512, 512]}
///
/// The patterns of "common.json" are tried last. Names that stand in none of these tables take their look
/// from "unlisted.json".
class StandIns {
public:
    /// What is drawn already is taken from there, and what is new is kept there.
    explicit StandIns(const Resources& resources, DrawnPictures* drawn = nullptr);
    ~StandIns();

    /// Such a picture counts as present everywhere. `file` is a bare file name, here and below.
    bool lists(std::string_view file) const;
    /// Every name gets a picture. From any thread.
    Image draw(std::string_view file) const;

    /// What a missing sheet of this bare name holds: the frames of each animation, and single pictures.
    std::vector<std::vector<std::string>> contentOf(std::string_view sheet) const;
    /// Draws the frames of one animation, of which several may share a pose. From any thread.
    std::vector<LoosePicture> drawPoses(const std::vector<std::string>& frames) const;

private:
    struct Parts;
    /// The tables and the font are read when the first picture is missing.
    const Parts& parts() const;

    const Resources& resources_;
    DrawnPictures* drawn_;
    mutable std::once_flag first_;
    mutable std::unique_ptr<Parts> parts_;
    mutable std::once_flag firstSheet_;
    mutable std::unique_ptr<SheetTable> sheets_;
};
