#pragma once

#include "base/Record.h"

#include <map>
#include <string>
#include <string_view>
#include <vector>

/// What the sheets hold from which walking figures are put together: every action, in every direction that is
/// drawn. There is one such table for each kind of layer. The sheet "Actor_1011" has the animation
/// "Actor_1011_run_3" with the frames "Actor_1011_run_3_001.png" and so on.
struct LayerSheets {
    /// The tables by their kinds: "Actor", "Mounts" …
    static constexpr std::string_view file = "actorAnimation";

    /// How one sheet differs from the others of its kind.
    struct Sheet {
        std::map<std::string, int> actions;
        std::map<std::string, std::vector<int>> directions;  ///< by action
    };
    std::vector<std::string> parts;  ///< a mount's, each an animation of its own; none for the other kinds
    std::vector<int> directions;
    std::map<std::string, int> actions;  ///< with the number of their frames
    std::map<std::string, Sheet> sheets;

    struct Run {
        std::string name;
        int frames = 0;
    };
    /// The animations of one sheet; none for an unknown id.
    std::vector<Run> animationsOf(std::string_view kind, const std::string& id) const;
};

/// "Mounts_3_up_mrun_4". Without parts that one is left out.
std::string layerAnimationName(std::string_view kind, std::string_view id, std::string_view part,
                               std::string_view action, int direction);
