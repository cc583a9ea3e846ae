#pragma once

#include "base/Reading.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutPlace.h"

#include <functional>
#include <optional>
#include <set>

/// Reads one layout file.
class LayoutFile {
public:
    /// Sizes and places the root, and tells how much larger it is than in the file: its parts stand by that.
    using Fit = std::function<Vec2(Layout& root)>;

    /// The arguments take the places of "$title" and the like in an included file.
    explicit LayoutFile(std::string name, Data arguments = {}, const LayoutFile* includer = nullptr);

    /// Nothing when the file can't be read.
    std::unique_ptr<Layout> build(const Fit& fit);

private:
    /// {"label": "title", "size": 22} is a label called "title".
    struct Part {
        std::string kind;
        std::string name;
        Data fields;
    };

    /// The first readable copy: one that an update has damaged gives way to the one that came with the game.
    std::optional<Data> read() const;
    Part partOf(const Data& data);
    std::unique_ptr<Node> make(const Data& data, const Node& parent, Vec2 growth);
    std::unique_ptr<Node> include(const Part& part, const Node& parent, Vec2 growth);
    void addParts(Node& parent, const std::vector<Data>& parts, Vec2 growth);
    bool isOpen(const std::string& file) const;

    std::string name_;
    Data arguments_;
    const LayoutFile* includer_;
    Reading reading_;
    std::set<std::string> usedArguments_;
};
