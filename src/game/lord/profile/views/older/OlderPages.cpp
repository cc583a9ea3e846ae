/*
 * Builds two pages of a profile from summaries that the caller hands in. fashionView shows the
 * lord's figure, the suit's name if the worn pieces form one, the attributes and a row of piece
 * icons. cityView fills two lists of buildings through the same helper. Neither keeps any state
 * after it returns its page.
 */
#include "game/lord/profile/views/older/OlderPages.h"

#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"
#include "engine/widgets/ListView.h"
#include "game/lord/LordMessages.h"
#include "game/lord/fashion/FashionTables.h"
#include "game/lord/profile/views/ProfilePages.h"
#include "game/lord/views/FashionCell.h"
#include "game/lord/views/StatisticsList.h"

#include <algorithm>

namespace {

constexpr std::size_t piecesOfSuit = 3;
constexpr float piecesWidth = 400;

/// The pieces of a suit end in its number.
bool isOneSuit(const std::vector<int>& pieces) {
    // The size is compared first, so front() is never called on an empty list. The last digits
    // decide: 103, 203 and 303 make suit 3, while 103, 203 and 304 make none.
    return pieces.size() == piecesOfSuit &&
           std::ranges::all_of(pieces, [&](int piece) { return piece % 10 == pieces.front() % 10; });
}

void listBuildings(ListView& list, const std::map<std::string, int>& levels) {
    Amounts<int> sorted(levels.begin(), levels.end());
    // The map hands over the buildings ordered by id, and the stable sort keeps that order among
    // equal levels.
    std::ranges::stable_sort(sorted, std::greater(), &Amounts<int>::value_type::second);
    for (const auto& [id, level] : sorted)
        list.addRow(
            createListLine(list.size().width, _T("build_name_" + id), _T("castle_tips14", "", level)));
    list.scrollToTop();
}

}  // namespace

std::unique_ptr<Node> checkLord::fashionView(const ProfileLord& lord, const FashionSummary& fashion) {
    auto page = Layout::load("checkFashionPage.layout");
    page->part("figure").make<FashionCell>(FashionOptions{lord.fashion, lord.weapon, lord.wing});
    if (isOneSuit(fashion.dressOn))
        page->part<Label>("labelSuit").setText(_T(text::of("suit_name_", fashion.dressOn.front() % 10)));
    auto& list = page->part<ListView>("attributes");
    for (const auto& [attribute, value] : fashion.propertys)
        list.addRow(createListLine(list.size().width, nameOfLordAttribute(attribute), {text::of(value)}));

    page->part("worn").setVisible(!fashion.dressOn.empty());
    // Starting at one half puts each icon in the middle of its share of the width. Three pieces
    // stand at about 67, 200 and 333 of 400. Without pieces the loop doesn't run, so nothing is
    // divided by zero.
    float place = 0.5f;
    for (const int piece : fashion.dressOn) {
        auto& icon = page->part("pieces").make<Sprite>(fashion::iconOf(piece));
        icon.setName(text::of("piece_", piece));
        icon.setPosition({piecesWidth * place++ / float(fashion.dressOn.size()), 0});
        explainOnTouch(icon, FashionTips{piece});
    }
    return page;
}

std::unique_ptr<Node> checkLord::cityView(const CitySummary& city) {
    auto page = Layout::load("checkCityPage.layout");
    listBuildings(page->part<ListView>("function"), city.function);
    listBuildings(page->part<ListView>("resources"), city.resources);
    return page;
}
