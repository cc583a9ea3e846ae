/*
 * Sends requests through Http to a local server that can be told to misbehave, and checks the
 * answers. A request gives at most one answer, delivered in a later frame; trouble shows in its
 * status and its JSON rather than as an exception. An ended scope, an abort or the end of the Http
 * object silences it.
 */
#include "engine/network/Http.h"

#include "engine/network/Online.h"

#include <map>
#include <memory>

namespace {

struct HttpTest : testing::Test {
    Online online;
    // Uses the network in online, which therefore has to be declared first.
    Http http{online.network};
    Scope scope;
    std::vector<HttpAnswer> answers;

    Http::Id ask(const std::string& action, std::string form = "") {
        return http.send(scope, {.address = online.address(action), .body = std::move(form)},
                         [this](const HttpAnswer& answer) { answers.push_back(answer); });
    }
};

TEST_F(HttpTest, AnActionGetsItsAnswer) {
    // The server must see the form decoded: %C3%BC is ü, + a space and %26 an ampersand that
    // separates nothing. The leading & does no harm, and a field without a value still counts as
    // present.
    ask("ServerAction.state", "&name=J%C3%BCrgen+%26+Co&empty=");
    // Nothing is answered from within send().
    EXPECT_TRUE(answers.empty());
    online.pass(0.1);
    ASSERT_EQ(answers.size(), 1u);
    EXPECT_EQ(answers[0].status, 200);
    EXPECT_EQ(answers[0].json.data["info"]["state"].text(), "ready");

    const auto received = online.server.received("ServerAction.state");
    ASSERT_EQ(received.size(), 1u);
    EXPECT_EQ(received[0]["name"].text(), "Jürgen & Co");
    EXPECT_TRUE(received[0].has("empty"));
}

TEST_F(HttpTest, AnswersComeInAnyOrderEachOnce) {
    // The trouble holds for one request only, so the second one is answered promptly. It is sent
    // half a second later and still overtakes the first.
    online.server.upset("ServerAction.state", {.late = 2});
    std::string order;
    for (const char* name : {"late ", "prompt "}) {
        http.send(scope, {.address = online.address("ServerAction.state")},
                  [&order, name](const HttpAnswer&) { order += name; });
        online.pass(0.5);
    }
    EXPECT_EQ(order, "prompt ");
    online.pass(3);
    EXPECT_EQ(order, "prompt late ");
}

TEST_F(HttpTest, WhatGoesWrongShowsInTheAnswer) {
    struct Case {
        const char* name;
        localserver::Trouble trouble;
        int status;
        bool readable;
    };
    // Status 0 stands for no complete answer. An error from the server keeps its status and its
    // readable body, while status 200 alone doesn't mean that the JSON could be read.
    const Case cases[] = {
        {"no answer", {.silent = true}, 0, false},  {"too late", {.late = 11}, 0, false},
        {"broken off", {.cut = true}, 0, false},    {"server error", {.status = 500}, 500, true},
        {"no JSON", {.garbled = true}, 200, false}, {"in pieces", {.pieces = 5}, 200, true}};
    for (const Case& example : cases) {
        answers.clear();
        online.server.upset("ServerAction.state", example.trouble);
        ask("ServerAction.state");
        // Just over the ten seconds after which a request is given up, and short of the 11 of the
        // late answer. That answer falls into the next case, where it must not count as a second
        // one.
        online.pass(10.1);
        ASSERT_EQ(answers.size(), 1u) << example.name;
        EXPECT_EQ(answers[0].status, example.status) << example.name;
        EXPECT_EQ(static_cast<bool>(answers[0].json), example.readable) << example.name;
    }

    answers.clear();
    online.server.goAway();
    ask("ServerAction.state");
    // A server that isn't there is noticed within a second, without waiting for the time limit.
    online.pass(1);
    ASSERT_EQ(answers.size(), 1u);
    EXPECT_EQ(answers[0].status, 0);
    online.server.comeBack();
    ask("ServerAction.state");
    online.pass(1);
    EXPECT_EQ(answers.back().status, 200);
}

TEST_F(HttpTest, NobodyHearsOfAnAbortedOrOwnerlessRequest) {
    http.abort(ask("ServerAction.state"));
    ask("ServerAction.state");
    scope.end();
    auto other = std::make_unique<Http>(online.network);
    // This scope lives on, so only the end of the Http object can keep the callback from running.
    const Scope stays;
    other->send(stays, {.address = online.address("ServerAction.state")}, [](const HttpAnswer&) { FAIL(); });
    online.settle();  // all answers are there and wait for the next frame
    other.reset();
    // Longer than the time limit, so a request given up late would be heard as well.
    online.pass(11);
    EXPECT_TRUE(answers.empty());
}

TEST_F(HttpTest, ALongBodyArrivesWithinOneFrame) {
    online.server.serve("long", std::string(20'000'000, 'x'));
    http.send(scope, {.address = online.server.address() + "long"},
              [this](const HttpAnswer& answer) { answers.push_back(answer); });
    // One frame, hence a single delivery after everything has arrived: the whole body has to be
    // taken in that one go.
    online.pass(1.0 / 30);
    ASSERT_EQ(answers.size(), 1u);
    EXPECT_EQ(answers[0].body.size(), 20'000'000u);
}

TEST_F(HttpTest, RequestsGoToWebServersOnly) {
    // Another scheme isn't thrown back at the caller but answered like a failed request, with no
    // content of the file.
    http.send(scope, {.address = "file:///etc/hostname"},
              [this](const HttpAnswer& answer) { answers.push_back(answer); });
    online.pass(1);
    ASSERT_EQ(answers.size(), 1u);
    EXPECT_EQ(answers[0].status, 0);
    EXPECT_EQ(answers[0].body, "");
}

}  // namespace
