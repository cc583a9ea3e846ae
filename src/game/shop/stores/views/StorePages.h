#pragma once

#include "base/Registry.h"
#include "engine/nodes/Node.h"

#include <memory>

/// The pages of the store window, by the keys of `storeKinds`.
using StorePages = Registry<std::unique_ptr<Node> (*)()>;

/// Gives a store its page, in the page's own source file:
///
///     const StorePageRow<MisteryShopView> row{"MESTERYSTORE"};
///
/// The page is made when its tab is first chosen and lives as long as the window; other tabs only hide it. It
/// has 896 x 480 points from its bottom left corner, and fetches what it shows. One that leads elsewhere may
/// close the window: `gSceneMgr->getScene().removeView<Store>()`.
template <class Page>
struct StorePageRow : StorePages::Entry {
    explicit StorePageRow(const char* store)
        : Entry(store, []() -> std::unique_ptr<Node> { return std::make_unique<Page>(); }) {}
};
