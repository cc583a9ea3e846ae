#pragma once

#include "engine/layout/Layout.h"
#include "game/arena/ArenaMgr.h"

#include <map>
#include <string>

/// All that tells one page of the arenas' shops from another.
struct ArenaShopKind {
    bool allServers;
    int page;  ///< of the table
    const char* tab;
    const char* coin;          ///< the points, small
    const char* exchangeCoin;  ///< the same in the dialog
};
inline constexpr ArenaShopKind arenaShopKinds[] = {
    {false, 1, "word_hero", "ArenaPoint.png", "ASC_80_80.png"},
    {false, 2, "arena_tips37", "ASH.png", "ASH_80_80.png"},
    {true, 1, "arena_shop_2", "KASC_28_28.png", "KASC_80_80.png"},
};

/// The goods of one page, the points for them, and the time until they are renewed.
class ArenaShopPage : public Node {
public:
    explicit ArenaShopPage(const ArenaShopKind& kind);

private:
    std::unique_ptr<Layout> createCell(const ArenaGoodRow& good);
    void refresh() const;
    void refreshCell(const Layout& cell, const ArenaGoodRow& good) const;
    int left(const ArenaGoodRow& good) const;
    void exchange(const ArenaGoodRow& good) const;

    const ArenaShopKind& kind_;
    ArenaMgr& mgr_;
    Layout& page_;
    std::map<const ArenaGoodRow*, Layout*> cells_;
};
