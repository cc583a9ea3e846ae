#pragma once

#include "engine/nodes/Node.h"

#include <string>

/// One thing that a wonder gives to its holders.
class WonderBlessCell : public Node {
public:
    struct Options {
        std::string target_f;  ///< as in a `TitleBuff`
        std::string id;        ///< of the effect: "atk_p"
        double num = 0;        ///< a share
    };
    explicit WonderBlessCell(const Options& options);
};
