#pragma once

#include "ui/lists/QVScrollList.h"

/// The languages that a guild may have for its own, four to a row. One at a time is chosen.
class GuildLanguageGrid : public QVScrollList {
public:
    /// `chosen` may be empty.
    GuildLanguageGrid(Size size, std::string chosen);

    const std::string& chosen() const { return chosen_; }

private:
    std::unique_ptr<Node> createCell(const std::string& lang);
    void choose(const std::string& lang);

    std::string chosen_;
};
