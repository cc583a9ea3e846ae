#pragma once

#include "game/TestGame.h"
#include "game/hero/HeroMgr.h"
#include "game/items/UserItemMgr.h"
#include "game/redtips/RedTips.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

/// A game with the words that tests of the hero manager need.
struct TestHeroes : testing::Test {
    static const HeroRecord& heroOf(const char* id) { return gHeroMgr->store.had().at(id); }
    static double inBag(const char* item) { return gItemMgr->getItemById(item); }
    static const OneHeroTips& tipsOf(const char* id) { return gRedTips->hero.heroes.at(id); }

    /// Changes what the server knows of every player who has logged in.
    void onServer(const std::function<void(Data state)>& change) {
        game.server.with([&](localserver::World& world) {
            for (auto& [token, account] : world.accounts) change(account.state);
        });
    }
    /// Sets a count in the bag, on both sides.
    void give(const std::string& item, int count) {
        onServer([&](Data state) { state["bagView"]["item_list"].set(item, count); });
        gItemMgr->setItem(item, count);
    }
    void loginAgain(const std::string& player = "guest") {
        game.restart();
        game.login(player);
    }
    /// Waits for a new hero's reveal, unrolls its scroll and confirms it.
    void confirmReveal() {
        game.pass(2s);
        game.tap("tapToContinue");
        game.pass(1.5s);
        game.tap("stage.btnOk");
        answer();
    }
    /// Lets the answer come.
    void answer() { game.pass(0.2s); }

    /// What the client has booked by itself must be what the server tells at the next login.
    void expectServerAgrees(const std::string& player = "guest") {
        const auto everything = [] {
            std::vector<std::string> lines{
                text::of("gold ", gUser->getItem("G")),
                text::of("lord ", gUser->getModuleData("lordInfo")["sword"].whole())};
            for (const auto& [item, count] : gUser->getModuleData("bagItemList").entries())
                lines.push_back(text::of(item, " x", count.number()));
            for (const auto& [id, hero] : gHeroMgr->store.had())
                lines.push_back(testing::PrintToString(
                    std::tuple(id, hero.lv, hero.exp, hero.star, hero.quality, hero.brech, hero.sword,
                               hero.military_lv, hero.military.flags, hero.skills, hero.soldier_id)));
            return lines;
        };
        const auto booked = everything();
        loginAgain(player);
        EXPECT_THAT(everything(), testing::UnorderedElementsAreArray(booked));
    }

    TestGame game;
    Scope scope;
};
