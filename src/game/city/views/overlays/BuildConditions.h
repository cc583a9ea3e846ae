#pragma once

#include "game/city/views/NeedCell.h"

#include <vector>

class Layout;
class QVUseDiamondBtn;
struct BuildingRow;

/// The building picker's second page: what a new building needs, and the two buttons that order it.
class BuildConditions : public Node {
public:
    struct Callbacks {
        std::function<void(bool quick)> order;  ///< the needs are met; `quick` is at once, for diamonds
        std::function<void()> tapped;           ///< the build button, whatever came of it
        NeedCell::Leave leave;
    };
    explicit BuildConditions(Callbacks callbacks);

    /// Shows the row's needs as they are now. For an empty row the page has only its title.
    void show(const BuildingRow& row);

private:
    void build();
    /// Points at every need that is not met, the queues aside. True when there is one.
    bool tellMissing(bool withDiamonds);
    bool isFlashing(UpgradeNeed::Kind kind) const;

    Callbacks callbacks_;
    Layout* page_;
    QVUseDiamondBtn* atOnce_;
    std::vector<NeedCell*> cells_;
};
