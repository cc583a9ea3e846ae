#pragma once

#include "engine/drawing/Picture.h"

#include <string>
#include <string_view>
#include <vector>

struct SheetFrame {
    std::string name;
    Picture picture;  ///< without its texture
};

struct Sheet {
    std::vector<SheetFrame> frames;
    std::vector<std::string> faults;  ///< of frames that were left out, or of the whole list
};

/// Reads the frame list of a picture of this size: JSON as the usual packing tools write it.
///
///     {"frames": {"star.png": {"frame": {"x": 2, "y": 2, "w": 40, "h": 38}, "rotated": false,
///                              "spriteSourceSize": {"x": 0, "y": 1, "w": 40, "h": 38},
///                              "sourceSize": {"w": 40, "h": 40}}}}
///
/// The last two are only needed for frames whose empty border was trimmed.
Sheet readSheet(std::string_view json, int width, int height);
