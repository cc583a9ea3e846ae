#pragma once

#include <optional>

/// Measures over pieces that are large enough to say something.
class DownloadSpeed {
public:
    /// In KB a second, whenever 64 KB more have come.
    std::optional<double> take(double bytes, double now);

private:
    double bytes_ = 0;
    std::optional<double> since_;
};
