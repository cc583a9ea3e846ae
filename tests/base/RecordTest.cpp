/*
 * Reads JSON objects into structs by the field lists that fieldsOf gives for each struct and the
 * names that choicesOf gives for an enum. readRecord reads one struct and tells its problems to
 * the log, so LoggedErrors has to be there before the call. readFields fills one or more existing
 * structs and leaves problems and unknown fields in a Reading, each problem under the name that
 * the Reading was given.
 */
#include "base/Record.h"

#include "base/Json.h"
#include "base/LoggedErrors.h"
#include "base/Words.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <map>

using testing::ElementsAre;
using testing::Pair;

namespace {

enum class Camp { Own, Enemy };

struct Price {
    std::string item;
    int count = 1;
};

// Has a field for each kind of value under test. The defaults of attack and level aren't zero, so
// that a field left alone can be told from one set to zero.
struct Soldier {
    std::string name;
    int attack = 7;
    std::uint8_t level = 1;
    float speed = 0.5;
    bool isMounted = false;
    Camp camp = Camp::Own;
    Words title;
    std::optional<double> range;
    std::vector<Price> prices;
    std::map<int, std::string> skills;
    // A list of pairs keeps the order of the JSON object, W before G, where a std::map would sort
    // them.
    std::vector<std::pair<std::string, int>> costs;
    Data effect;
};

struct Place {
    int x = 0;
};

}  // namespace

// A specialization has to stand in a namespace that encloses its template, so these lie outside
// the unnamed one, and they have to come before the first use that would instantiate the template.
template <>
Fields<Soldier> fieldsOf() {
    // Without name there is no Soldier at all; any other field that is absent or bad keeps its
    // default.
    return {
        {"name", &Soldier::name, required}, {"attack", &Soldier::attack},     {"level", &Soldier::level},
        {"speed", &Soldier::speed},         {"mounted", &Soldier::isMounted}, {"camp", &Soldier::camp},
        {"title", &Soldier::title},         {"range", &Soldier::range},       {"prices", &Soldier::prices},
        {"skills", &Soldier::skills},       {"costs", &Soldier::costs},       {"effect", &Soldier::effect},
    };
}

template <>
Fields<Price> fieldsOf() {
    return {{"item", &Price::item, required}, {"count", &Price::count}};
}

template <>
Fields<Place> fieldsOf() {
    return {{"x", &Place::x}};
}

template <>
Choices<Camp> choicesOf() {
    return {{"own", Camp::Own}, {"enemy", Camp::Enemy}};
}

TEST(Record, ReadsEveryKindOfField) {
    // Numbers and texts stand in for each other here: 12 is read as a text, "3" as a number and 1
    // as true.
    const auto data = readJson(R"({"name": 12, "level": "3", "speed": 1.25, "mounted": 1, "camp": "enemy",
        "title": "word_ok", "range": 2, "prices": [{"item": "G"}, {"item": 21, "count": 5}],
        "skills": ["SK1", null, "SK3"], "costs": {"W": 2, "G": 1}, "effect": {"hp": 1}})");
    const auto soldier = readRecord<Soldier>(data.data, "soldier");
    ASSERT_TRUE(soldier);
    EXPECT_EQ(soldier->name, "12");
    EXPECT_EQ(soldier->attack, 7) << "what is absent keeps the struct's own value";
    EXPECT_EQ(soldier->level, 3);
    EXPECT_EQ(soldier->speed, 1.25f);
    EXPECT_TRUE(soldier->isMounted);
    EXPECT_EQ(soldier->camp, Camp::Enemy);
    EXPECT_EQ(soldier->title.text(), "word_ok");
    EXPECT_FALSE(soldier->title.isFinished());
    EXPECT_EQ(soldier->range, 2);
    ASSERT_EQ(soldier->prices.size(), 2u);
    EXPECT_EQ(soldier->prices[1].item, "21");
    EXPECT_EQ(soldier->prices[1].count, 5);
    // A list read into a map with number keys counts from 1. The null is skipped but still uses up
    // its number, so SK3 has key 3.
    EXPECT_THAT(soldier->skills, ElementsAre(Pair(1, "SK1"), Pair(3, "SK3")));
    EXPECT_THAT(soldier->costs, ElementsAre(Pair("W", 2), Pair("G", 1)));
    EXPECT_EQ(soldier->effect["hp"], 1);
}

TEST(Record, NamesThePlaceOfABadValueAndLeavesItOut) {
    struct Case {
        const char* json;
        const char* problem;
    };
    // The range is that of the field's own type: 3000000000 is too much for a 32-bit int, and -1
    // is below a std::uint8_t. Places in a list count from 1, so the first price is "prices, 1". A
    // null among the prices refuses the whole list, while the map of skills above just skips one.
    const Case cases[] = {
        {R"({"attack": "strong"})", "attack: not a number"},
        {R"({"attack": 1.5})", "attack: not a whole number"},
        {R"({"attack": 3000000000})", "attack: out of range"},
        {R"({"attack": [1]})", "attack: not a number"},
        {R"({"level": -1})", "level: out of range"},
        {R"({"mounted": "yes"})", "mounted: neither true nor false"},
        {R"({"camp": "both"})", "camp: none of own, enemy"},
        {R"({"title": true})", "title: not a text"},
        {R"({"range": "x"})", "range: not a number"},
        {R"({"prices": 5})", "prices: not a list"},
        {R"({"prices": [null, {"item": "G"}]})", "prices: not a list"},
        {R"({"prices": [{"count": 1}]})", "prices, 1, item: missing"},
        {R"({"skills": {"first": "SK1"}})", "skills, first: not a number"},
        {R"({"costs": "G"})", "costs: not a map"},
    };
    for (const Case& c : cases) {
        Data data = readJson(c.json).data;
        // The required name is added to each case, so that the one problem reported is the one
        // under test.
        data.set("name", "x");
        Reading reading("soldier, row S3");
        Soldier soldier;
        // A bad value in a field that isn't required doesn't fail the reading: the result stays
        // true and the problem is noted in reading.
        EXPECT_TRUE(readFields(data, reading, soldier)) << c.json;
        EXPECT_THAT(reading.problems(), ElementsAre(std::string("soldier, row S3, ") + c.problem));
        // For the price without an item this means that the price itself is dropped, and the list
        // ends up empty.
        EXPECT_TRUE(soldier.attack == 7 && soldier.level == 1 && !soldier.range && soldier.prices.empty());
    }
}

TEST(Record, IsRefusedWithoutARequiredField) {
    LoggedErrors errors;
    EXPECT_FALSE(readRecord<Price>(readJson(R"({"count": 2})").data, "price"));
    // An object can't become a text, so item is there but can't be used, which refuses the record
    // just as its absence does.
    EXPECT_FALSE(readRecord<Price>(readJson(R"({"item": {}})").data, "price"));
    EXPECT_FALSE(readRecord<Price>("G", "price"));
    EXPECT_THAT(errors.take(),
                ElementsAre("price, item: missing", "price, item: not a text", "price: not a record"));
}

TEST(Record, SeveralStructsShareOneObject) {
    Reading reading("layout");
    Place place;
    Price price;
    // Fields are unknown if none of the structs read together names them: x is foreign to Price
    // and item to Place, yet colour alone is reported.
    readFields(readJson(R"({"x": 5, "item": "G", "colour": 1})").data, reading, place, price);
    EXPECT_EQ(place.x, 5);
    EXPECT_EQ(price.item, "G");
    EXPECT_THAT(reading.unknownFields(), ElementsAre("colour"));
}
