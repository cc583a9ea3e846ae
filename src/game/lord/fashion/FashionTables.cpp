/*
 * Ties the columns of the fashion tables to their rows and answers questions about pieces and
 * suits. Some answers come from the digits of a piece's number alone: its default, site, type and,
 * from these, its picture. They need no row in a table. The others, about suits, go through a
 * whole table with numbersOf() at each call and keep nothing between calls.
 */
#include "game/lord/fashion/FashionTables.h"

#include <algorithm>

template <>
Fields<FashionRow> fieldsOf() {
    return {
        {"buy", &FashionRow::buy, required},
        {"lord_id", &FashionRow::lord_id, required},
        {"model_id", &FashionRow::model_id, required},
        {"part", &FashionRow::part, required},
        {"site", &FashionRow::site, required},
        {"price", &FashionRow::price},
        {"suit_id", &FashionRow::suit_id},
        {"intensify_limit", &FashionRow::intensify_limit},
        {"need_item", &FashionRow::need_item},
        {"start_time", &FashionRow::start_time},
        {"end_time", &FashionRow::end_time},
        {"t_attack", &FashionRow::t_attack},
        {"t_wisdom", &FashionRow::t_wisdom},
        {"t_def", &FashionRow::t_def},
        {"t_hp", &FashionRow::t_hp},
    };
}
const EditionTable<FashionRow> fashions{"lord_fashion",
                                        {{"QQ", "lord_fashion_QQ"}, {"Russia", "lord_fashion_RU"}}};

template <>
Fields<FashionLevelRow> fieldsOf() {
    return {
        {"FS2", &FashionLevelRow::FS2, required}, {"lord_lv", &FashionLevelRow::lord_lv, required},
        {"t_attack", &FashionLevelRow::t_attack}, {"t_wisdom", &FashionLevelRow::t_wisdom},
        {"t_def", &FashionLevelRow::t_def},       {"t_hp", &FashionLevelRow::t_hp},
    };
}
const ConfigTable<FashionLevelRow> fashionLevels{"lord_fashion_intensify"};

template <>
Fields<FashionSuitRow> fieldsOf() {
    return {
        {"name", &FashionSuitRow::name, required},
        {"if_mb_on", &FashionSuitRow::if_mb_on},
        {"whether_limit", &FashionSuitRow::whether_limit},
        {"t_attack", &FashionSuitRow::t_attack},
        {"t_wisdom", &FashionSuitRow::t_wisdom},
        {"t_def", &FashionSuitRow::t_def},
        {"t_hp", &FashionSuitRow::t_hp},
    };
}
const EditionTable<FashionSuitRow> fashionSuits{
    "lord_fashion_suit", {{"QQ", "lord_fashion_suit_QQ"}, {"Russia", "lord_fashion_suit_RU"}}};

namespace fashion {

namespace {

/// The numbers of the rows that `fits`, ascending.
template <class Row, class Fits>
std::vector<int> numbersOf(const EditionTable<Row>& table, Fits fits) {
    // The keys are text, so they become numbers before they are sorted: as text, "10" would come
    // before "9". A key that is no whole number counts as 0.
    std::vector<int> numbers;
    for (const std::string& key : table.keys())
        if (fits(table[key])) numbers.push_back(int(text::toWhole(key).value_or(0)));
    std::ranges::sort(numbers);
    return numbers;
}

}  // namespace

// The hundreds digit must agree with siteOf(), because isDefault() feeds one into the other. A
// site that is neither weapon nor wing gets the number for clothes.
int defaultPiece(int race, int site) {
    return race * 1000 + (site == fashionSite::weapon ? 101 : site == fashionSite::wing ? 201 : 1);
}

// The hundreds digit is the index into `sites`, whose order therefore matters. For 2102, 21 % 10
// gives 1, the weapon; 2302 gives 3 and so no site. Zero and negative numbers are turned away
// before the array is read.
int siteOf(int piece) {
    constexpr int sites[] = {fashionSite::clothes, fashionSite::weapon, fashionSite::wing};
    const int kind = piece / 100 % 10;
    return piece > 0 && kind < 3 ? sites[kind] : 0;
}

// Cuts the first character off the text, which fits races of one digit. Taking the remainder by
// 1000 instead would lose the zeros: 2002 must give "002", not 2. A number of one digit gives an
// empty text.
std::string typeOf(int piece) {
    const std::string id = text::of(piece);
    return id.substr(std::min<std::size_t>(id.size(), 1));
}

// Clothes 2002 have "lord_fashion_icon_2002.png", but wings 2202 have
// "lord_fashion_icon_x202.png", without the race. A number with no site gets the default picture.
std::string iconOf(int piece) {
    if (siteOf(piece) == 0) return "DEF_80_80.png";
    return text::of("lord_fashion_icon_",
                    siteOf(piece) == fashionSite::wing ? "x" + typeOf(piece) : text::of(piece), ".png");
}

// Pieces of no suit have suit_id 0, so without the test for suit > 0 a question about suit 0 would
// return all of them.
std::vector<int> getSuitAllFashion(int suit) {
    return numbersOf(fashions, [suit](const FashionRow& row) { return suit > 0 && row.suit_id == suit; });
}

// If several pieces fit, the one with the lowest number is taken, as the list is ascending.
int getSuitFashion(int suit, int race, int site) {
    for (const int id : getSuitAllFashion(suit))
        if (fashions[id].lord_id == race && fashions[id].site == site) return id;
    return 0;
}

std::vector<int> getSuits() {
    return numbersOf(fashionSuits, [](const FashionSuitRow& row) { return row.if_mb_on; });
}

// Together with getSpecialSuit() this splits getSuits() in two: each suit that is switched on is
// in exactly one of them.
std::vector<int> getNormalSuits() {
    return numbersOf(fashionSuits,
                     [](const FashionSuitRow& row) { return row.if_mb_on && !row.whether_limit; });
}

std::vector<int> getSpecialSuit() {
    return numbersOf(fashionSuits,
                     [](const FashionSuitRow& row) { return row.if_mb_on && row.whether_limit; });
}

// With four suits, place 1 gives the first of them and place 6 gives 5. A place below 1 takes the
// same way out, so 0 gives -1.
int getNextNormalSuit(int place) {
    const std::vector<int> suits = getNormalSuits();
    return place >= 1 && place <= std::ssize(suits) ? suits[std::size_t(place - 1)] : place - 1;
}

}  // namespace fashion

template <>
Fields<WardrobePieceRow> fieldsOf() {
    return {{"suit_id", &WardrobePieceRow::suit_id},
            {"site", &WardrobePieceRow::site, required},
            {"price", &WardrobePieceRow::price}};
}
const ConfigTable<WardrobePieceRow> wardrobePieces{"brannock_fashion_FB"};
const ConfigTable<std::vector<GearEffect>> wardrobeEffects{"brannock_fashion_effect_FB"};

template <>
Fields<WardrobeSuitRow> fieldsOf() {
    return {{"name", &WardrobeSuitRow::name, required},
            {"target_f", &WardrobeSuitRow::target_f, required},
            {"effect", &WardrobeSuitRow::effect, required}};
}
const ConfigTable<WardrobeSuitRow> wardrobeSuits{"brannock_fashion_suit_effect_FB"};
