#pragma once

#include <cstdint>
#include <optional>
#include <string>

/// When a limited fashion or mount is sold, on the server's clock.
struct SaleTime {
    std::int64_t start = 0, end = 0;
    bool isOpen() const;

    /// From a row of a table; nothing for what is always sold.
    template <class Row>
    static std::optional<SaleTime> of(const Row& row) {
        return between(row.start_time, row.end_time);
    }

private:
    static std::optional<SaleTime> between(const std::string& start, const std::string& end);
};
