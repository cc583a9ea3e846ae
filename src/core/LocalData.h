#pragma once

#include "base/Data.h"
#include "core/Services.h"

#include <string>
#include <string_view>

/// An integer stored on the device: its key and its default value.
struct LocalNumber {
    const char* key;
    int usual;
};

/// The game's own storage on the device: JSON values and integers by key. Passwords and tokens belong in the
/// phone's secret store instead.
class LocalData {
public:
    void writeData(const std::string& key, const Data& value);
    /// Returns an empty map for a key that was never written, and null for one that holds no JSON.
    Data getData(const std::string& key) const;

    void set(const LocalNumber& number, int value, std::string_view kind = {});
    int get(const LocalNumber& number, std::string_view kind = {}) const;
};

inline constexpr Service<LocalData> gLocal;
