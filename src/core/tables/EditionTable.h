#pragma once

#include "core/Edition.h"
#include "core/tables/ConfigTable.h"

#include <initializer_list>
#include <map>
#include <string>
#include <utility>
#include <vector>

/// A config table that differs by edition. The file of an edition holds only the rows that it changes or
/// adds.
///
///     const EditionTable<SuitRow> suits{"lord_fashion_suit", {{"Russia", "lord_fashion_suit_RU"}}};
template <class Row>
class EditionTable {
public:
    /// `differences` pairs a `GAME_CHANNEL` with the name of its table.
    EditionTable(std::string usual, std::initializer_list<std::pair<const char*, const char*>> differences)
        : usual_(std::move(usual)) {
        for (const auto& [channel, table] : differences) differences_.try_emplace(channel, table);
    }

    /// An empty row when there is none of this key.
    const Row& operator[](std::string_view key) const {
        const Row* row = find(key);
        return row ? *row : usual_[key];
    }
    const Row& operator[](std::int64_t key) const { return (*this)[std::string_view(std::to_string(key))]; }
    const Row* find(std::string_view key) const {
        const Row* row = ofEdition() ? ofEdition()->find(key) : nullptr;
        return row ? row : usual_.find(key);
    }

    /// The keys in the order of the usual file, followed by those that the edition adds.
    std::vector<std::string> keys() const {
        std::vector<std::string> keys;
        for (const auto& [key, row] : usual_) keys.push_back(key);
        if (const auto* edition = ofEdition())
            for (const auto& [key, row] : *edition)
                if (!usual_.find(key)) keys.push_back(key);
        return keys;
    }

private:
    const ConfigTable<Row>* ofEdition() const {
        const auto found = gEdition ? differences_.find(gEdition->GAME_CHANNEL) : differences_.end();
        return found == differences_.end() ? nullptr : &found->second;
    }

    ConfigTable<Row> usual_;
    std::map<std::string, ConfigTable<Row>> differences_;
};
