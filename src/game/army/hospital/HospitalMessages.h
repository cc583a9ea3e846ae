#pragma once

#include <string>

/// The choice of the wounded who are to be cured.
struct Hospital {};

/// An item has moved the end of the cure. False when this is no hospital that heals somebody.
struct HurryHospital {
    std::string build_idu;
    double end_time = 0;
    using Answer = bool;
};
