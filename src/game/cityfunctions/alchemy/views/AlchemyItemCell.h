#pragma once

#include "engine/nodes/Node.h"

#include <memory>
#include <string>

class Sprite;

/// One of the workshop's vessels, as it is now: open with its item or empty, or closed while the item changes
/// and until the result is collected.
class AlchemyItemCell : public Node {
public:
    explicit AlchemyItemCell(int pos);

private:
    void showClosed();
    void showOpen();

    const std::string pos_;
};

/// The item, softly pulsing.
std::unique_ptr<Sprite> createAlchemyItem(const std::string& item);
