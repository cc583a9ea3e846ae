/*
 * Fills the language texts of items with numbers from the tables. Items of type SG list the shares
 * of their buff; the others insert the value of their first effect.
 */
#include "ui/icons/ItemTexts.h"

#include "core/language/LangManager.h"
#include "core/tables/ItemTable.h"

#include <algorithm>

namespace {

// Sorting by name gives the text a fixed order, whatever order entries() has.
std::vector<std::pair<std::string, Data>> byName(const Data& effects) {
    auto entries = effects.entries();
    std::sort(entries.begin(), entries.end(), [](const auto& a, const auto& b) { return a.first < b.first; });
    return entries;
}

/// Shares only: what is larger is a time.
std::string sharesOf(const ItemBuffRow& buff) {
    std::string text;
    // A value of 0.15 adds the effect's word and "15%", 1 gives "100%", and 3600 is skipped.
    for (const auto& [name, value] : byName(buff.effect))
        if (const double share = value.number(); share > 0 && share <= 1)
            text += text::of(" ", _TC("word_" + name), share * 100, "%");
    return text;
}

}  // namespace

Finished describeItem(std::string_view id) {
    const ItemRow* item = items.find(id);
    if (!item) return {};
    if (item->type == ITEM_TYPE::SG)
        return _T(item->describe, sharesOf(itemBuffs[item->effect["buff"].text()]));
    const auto effects = item->effect.entries();
    // With no effects, "0" fills the text and front() isn't called on an empty list.
    return _T(item->describe, effects.empty() ? "0" : effects.front().second.text());
}

Finished wayText(int way) { return way > 0 ? _T(text::of("get_way_", way)) : Finished{}; }
