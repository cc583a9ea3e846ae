#pragma once

#include "engine/nodes/CountUp.h"
#include "engine/nodes/DigitStrip.h"

#include <memory>
#include <optional>
#include <string>

/// Digits side by side in a picture.
struct DigitLook {
    std::string file;
    Size cell;         ///< the size of each digit
    char start = '0';  ///< the first character in the picture
};

struct AtlasNumOptions {
    int cfgId = 1;  ///< the look of the digits, 1 to 6
    double num = 0;
    std::optional<DigitLook> cfg;  ///< a custom look instead of `cfgId`
};

/// A number in pictured digits: power, ranks, the VIP level.
///
///     add(createAtlasNum({.cfgId = 4, .num = 1250}));
class QVAtlasNum : public DigitStrip {
public:
    explicit QVAtlasNum(const AtlasNumOptions& options);

    /// Shows a number at once, or counts up to it from the previous one (from 0 the first time).
    void setNum(double number, bool counting = false) { count_.to(number, !counting); }
    double getNum() const { return count_.number(); }
    void setGray(bool grey);

private:
    CountUp count_;
};

inline std::unique_ptr<QVAtlasNum> createAtlasNum(const AtlasNumOptions& options) {
    return std::make_unique<QVAtlasNum>(options);
}
