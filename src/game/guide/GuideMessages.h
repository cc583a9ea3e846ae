#pragma once

/// The tutorial manager answers that it is there. Without it nothing would ever open the guide mask.
struct LeadsThePlayer {
    using Answer = bool;
};
