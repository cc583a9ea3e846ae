#pragma once

/// The padlock over a prison that holds lords. A widget for `importClass`.
struct LordGrab {
    bool inCity = false;  ///< there it floats in a bubble
};
