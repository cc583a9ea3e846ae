#pragma once

#include "engine/widgets/ScrollView.h"
#include "game/formation/FormationRecords.h"

#include <vector>

class HeroListHead;
class QVListView;

struct HeroListOptions {
    enum Sort {
        by_battle_on,  ///< those who fight, then by level, rank and stars
        by_fmt_pos,    ///< by their places in `order`
        by_number,
    };

    Size size{760, 100};
    Size itemSize{120, 90};
    ScrollDirection direction = ScrollDirection::Horizontal;
    std::string listBg;  ///< stretched over the whole size
    Sort sortType = by_battle_on;
    FormationOrder order;
    bool touchEnable = false;  ///< the list follows the finger
    bool bPageChange = false;  ///< a swipe turns a page
    bool showSelect = false;   ///< a tap marks its head
    bool showHpAnger = false;
    bool showMarch = false;  ///< marks the heroes who are away on a march
};

/// A row or column of heroes' heads. The head of hero "H1" is the part "head_H1".
class HeroList : public Node {
public:
    HeroList(const HeroRecords& records, HeroListOptions options);

    /// With the hero's id.
    Signal<const std::string&> itemClicked;

    /// In the order in which they are shown.
    const std::vector<HeroListHead*>& getAryHeroHead() const { return heads_; }
    HeroListHead* getHeroHeadById(const std::string& hero) const;
    /// Marks this hero's head and no other.
    void showSelect(const std::string& hero);

    QVListView& getList() const { return *list_; }
    int pages() const;
    /// Brings the page with this hero into view at once.
    void turnTo(const std::string& hero);

private:
    void addItem(const HeroRecord& hero);
    int headsPerPage() const;

    HeroListOptions options_;
    QVListView* list_;
    std::vector<HeroListHead*> heads_;
};
