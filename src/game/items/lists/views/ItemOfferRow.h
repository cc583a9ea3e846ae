#pragma once

#include "base/Words.h"
#include "engine/nodes/Node.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

class QVScrollList;

struct ItemOffer {
    std::string id;
    Words description;
    Words buyCaption;  ///< on the button while the bag holds none, above the price
    double price = 0;  ///< diamonds
    std::function<void(bool isHeld)> picked;
};

/// A row of the item lists, named after its item: the icon with the bag's count, name, description, and
/// "btnUse" while the item is held, else "btnBuy". It shows the moment in which it was made.
class ItemOfferRow : public Node {
public:
    explicit ItemOfferRow(const ItemOffer& offer);
};

/// Adds the empty list for such rows to the content of a middle frame, under a header or as high as the
/// frame.
QVScrollList& addOfferList(Node& content, bool hasHeader);
/// Replaces the rows of a list by one for each item. A list that had rows stays where it was scrolled to.
void showOffers(QVScrollList& list, const std::vector<std::string>& ids,
                const std::function<std::unique_ptr<Node>(const std::string& id)>& createRow);
