#pragma once

#include "base/Signal.h"
#include "engine/nodes/Node.h"

#include <cstdint>
#include <string>
#include <vector>

/// One level of a recipe: a rank item above its parts, each with a count that follows the bag. Placed by the
/// middle of the row of parts.
class RecipeView : public Node {
public:
    explicit RecipeView(std::string item);

    const std::string& item() const { return item_; }
    /// Copies of the parts fly together above the item, and vanish.
    void flyParts(std::function<void()> arrived);

    /// With the count that the recipe needs of the part.
    Signal<const std::string&, std::int64_t> partClicked;

private:
    struct Part {
        std::string id;
        std::int64_t need = 0;
        Vec2 place;
    };
    void createLines();
    void createPart(const Part& part);

    const std::string item_;
    std::vector<Part> parts_;
};
