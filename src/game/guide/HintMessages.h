#pragma once

#include <string>

/// The hint about the lord's screen that is due: "MG2" for his first piece of equipment, else "MG5".
struct LordCurGId {
    using Answer = std::string;
};
