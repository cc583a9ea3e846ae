/*
 * Pins down what Data promises: numbers and texts that read as one another, lists that can turn
 * into maps, and events for those who are bound to a record. Handles such as target["a"] share the
 * record that they point to, so a write through one is seen through the others, while clone()
 * makes a separate one. Listeners are bound with a Scope and are no longer called once it has
 * ended.
 */
#include "base/Data.h"

#include "base/Json.h"
#include "base/LoggedErrors.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <limits>

using testing::ElementsAre;

namespace {

/// What a record tells those who follow it, in order.
class Heard {
public:
    // Writes each event down as name(key,value), such as "__add(a,1)". The listeners hold `this`,
    // so a Heard must stay where it was made.
    explicit Heard(const Data& data) {
        for (const char* event : {"a", "b", "__add", "__remove", "__set", "__update", "__updateTo"})
            data.bindEvent(scope_, event, [this, event](const std::string& key, const Data& value) {
                told_.push_back(event + std::string("(") + key + "," + writeJson(value) + ")");
            });
    }
    // Empties the list, so that the next call gives only what came since.
    std::vector<std::string> take() { return std::exchange(told_, {}); }

private:
    Scope scope_;
    std::vector<std::string> told_;
};

}  // namespace

TEST(Data, ReadsNumbersFromTextsAndTextsFromNumbers) {
    struct Case {
        Data data;
        std::optional<std::int64_t> whole;
        std::optional<double> number;
        std::optional<std::string> text;
        std::optional<bool> truth;
    };
    // A double cannot hold this number and rounds it to 2^63, so the whole value is right only if
    // it never passes through a double.
    const auto large = std::numeric_limits<std::int64_t>::max();
    const auto none = std::nullopt;
    // 0.07 * 100 is 7.000000000000001 as a double: it has no whole value, though its text is
    // rounded to "7". Blanks around a number are allowed, a letter behind it is not.
    const Case cases[] = {
        {{}, none, none, none, none},
        {0, 0, 0, "0", false},
        {large, large, 9223372036854775807.0, "9223372036854775807", true},
        {std::to_string(large), large, 9223372036854775807.0, "9223372036854775807", true},
        {3.7, none, 3.7, "3.7", true},
        {0.07 * 100, none, 0.07 * 100, "7", true},
        {4.0, 4, 4, "4", true},
        {1e300, none, 1e300, "1e+300", true},
        {" 12 ", 12, 12, " 12 ", true},
        {"12.0", 12, 12, "12.0", true},
        {"12x", none, none, "12x", none},
        {"", none, none, "", none},
        {"nan", none, none, "nan", none},
        {"False", none, none, "False", false},
        {true, none, none, "true", true},
        {Data::list({1}), none, none, none, none},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(writeJson(c.data));
        EXPECT_EQ(c.data.asWhole(), c.whole);
        EXPECT_EQ(c.data.asNumber(), c.number);
        EXPECT_EQ(c.data.asText(), c.text);
        EXPECT_EQ(c.data.asTruth(), c.truth);
    }
}

TEST(Data, ListsAndMapsCountedFromOneAreReadAlike) {
    for (const char* json : {R"(["x","y"])", R"({"1":"x","2":"y"})"}) {
        Data data = readJson(json).data;
        EXPECT_EQ(data[2].text() + data["2"].text(), "yy") << json;
        // Places count from 1, so 0 is empty, and "02" is not the key "2".
        EXPECT_TRUE(data[0].isNothing() && data[3].isNothing() && data["02"].isNothing()) << json;
        data.append("z");
        // Inserting at 1 moves the others up by one, in the map as well: x, y, z become 2, 3, 4.
        data.insert(1, "w");
        EXPECT_EQ(data, Data::list({"w", "x", "y", "z"})) << json;
    }
}

TEST(Data, AListKeepsItsGapsAndBecomesAMapForOtherKeys) {
    Data list = readJson("[null,5,null,7,null]").data;
    // Only filled places count, here 5 and 7. Gaps before the last of them are written, the one
    // behind it is dropped.
    EXPECT_EQ(list.size(), 2u);
    EXPECT_EQ(writeJson(list), "[null,5,null,7]");
    // Goes to place 5, right behind the last filled one.
    list.append(8);
    list.set(2, {});
    EXPECT_EQ(writeJson(list), "[null,null,null,7,8]");
    // A key that is no place turns the list into a map; the gaps vanish, and 7 and 8 keep their
    // places 4 and 5 as keys.
    list.set("name", "x");
    EXPECT_EQ(writeJson(list), R"({"4":7,"5":8,"name":"x"})");
    // One entry more, not a billion gaps.
    list.set(1'000'000'000, 1);
    EXPECT_EQ(list.size(), 4u);
}

TEST(Data, ALargeMapFindsItsEntriesInOrderWhileTheyComeAndGo) {
    Data map = Data::map();
    for (int i = 0; i < 1000; ++i) map.set("k" + std::to_string(i), i);
    for (int i = 0; i < 1000; ++i)
        if (i % 10 != 0) map.set("k" + std::to_string(i), {});
    // A key that was removed and comes back stands at the end, not at its old place: 100 multiples
    // of ten remain, and "k5" is the 101st.
    map.set("k5", "again");
    const auto entries = map.entries();
    ASSERT_EQ(entries.size(), 101u);
    for (int i = 0; i < 100; ++i) EXPECT_EQ(entries[i].second, i * 10);
    EXPECT_EQ(entries.back().first, "k5");
    for (const auto& [key, value] : entries) EXPECT_EQ(map[key], value);
    EXPECT_FALSE(map.has("k7"));
}

TEST(Data, AWriteRaisesItsEventsInOrder) {
    Data data = Data::map({{"b", 1}});
    Heard heard(data);
    // A new key raises "__add" and not the event of its own name, which comes only when the key is
    // set again.
    data.set("a", 1);
    EXPECT_THAT(heard.take(), ElementsAre("__add(a,1)", "__update(a,1)"));
    // Setting the same value again is told like a change.
    data.set("a", 1);
    EXPECT_THAT(heard.take(), ElementsAre("a(a,1)", "__set(a,1)", "__update(a,1)"));
    data.set("a", {});
    EXPECT_THAT(heard.take(), ElementsAre("__remove(a,null)", "__update(a,null)"));
    // Nothing is left to remove, so this is told as a plain set, not as "__remove".
    data.set("a", {});
    EXPECT_THAT(heard.take(), ElementsAre("a(a,null)", "__set(a,null)", "__update(a,null)"));
}

TEST(Data, ANewRecordIsCopiedIntoTheBoundOne) {
    Data target = readJson(R"({"a":{"x":2,"y":3},"b":3})").data;
    Data inner = target["a"];
    Heard heard(target);
    // The inner record is changed in place, so handles and listeners on it stay good. Keys that
    // the new record lacks are removed, and "__updateTo" comes last, once, with an empty key and
    // the whole record.
    readJson(R"({"a":{"x":1}})").data.updateTo(target);
    EXPECT_TRUE(target["a"].isSame(inner));
    EXPECT_EQ(writeJson(target), R"({"a":{"x":1}})");
    EXPECT_THAT(heard.take(),
                ElementsAre(R"(a(a,{"x":1}))", R"(__set(a,{"x":1}))", R"(__update(a,{"x":1}))",
                            "__remove(b,null)", "__update(b,null)", R"(__updateTo(,{"a":{"x":1}}))"));

    Data list = Data::list({1, 2, 3});
    Data::list({9}).updateTo(list);
    EXPECT_EQ(list, Data::list({9}));
}

TEST(Data, BindingCallsAtOnceAndEndsWithTheScopeOrByHand) {
    Scope owner;
    Data data = Data::map({{"count", 1}});
    std::string heard;
    const auto listen = [&](char name) {
        return [&heard, name](const std::string&, const Data& value) { heard += name + value.text(); };
    };
    // Calls the listener at once with the present value, which gives the "a1"; Skip below leaves
    // that first call out.
    data.bind(owner, "count", listen('a'), 1);
    const auto second = data.bind(owner, "count", listen('b'), 5, Data::First::Skip);
    // The listener bound with 5 is told before the one bound with 1, though it was bound later.
    data.set("count", 2);
    EXPECT_EQ(heard, "a1b2a2");
    EXPECT_TRUE(data.unbind(second));
    EXPECT_FALSE(data.unbind(second));
    data.set("count", 3);
    owner.end();
    data.set("count", 4);
    EXPECT_EQ(heard, "a1b2a2a3");
}

TEST(Data, AListenerMayDropTheRecordThatTellsIt) {
    Scope owner;
    Data parent = Data::map({{"hero", Data::map({{"lv", 1}})}});
    int heard = 0;
    // The first call empties `parent`, which held the hero, yet the second listener must still be
    // told.
    for (int i = 0; i < 2; ++i)
        parent["hero"].bindUpdate(owner, [&](const std::string&, const Data&) { parent = {}, ++heard; });
    parent["hero"].set("lv", 2);
    EXPECT_EQ(heard, 2);
}

TEST(Data, ACloneSharesNothing) {
    const Data data = readJson(R"({"a":[1,{"b":2}]})").data;
    const Data copy = data.clone();
    EXPECT_EQ(copy, data);
    // Writes two levels down, which would show in `data` if only the outermost record were copied.
    copy["a"][2].set("b", 3);
    EXPECT_EQ(data["a"][2]["b"], 2);
    EXPECT_FALSE(copy == data);
}

TEST(Data, WritingIntoAPlainValueIsAnErrorInTheLog) {
    LoggedErrors errors;
    Data text = "x";
    // Both writes leave the text as it is and log one error each.
    text.set("key", 1);
    text.insert(1, 1);
    EXPECT_EQ(text, "x");
    EXPECT_EQ(errors.take().size(), 2u);
}
