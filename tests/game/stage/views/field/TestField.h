/*
 * Builds a battle from two lists of squads and shows it in a field inside a debug scene. The rules
 * report to this fixture, which keeps their events until showHeard passes them on; fight does so
 * once in each frame. A test must call start first, since rules and field are null until then. The
 * scene owns the field, so the pointer here is good as long as that scene lives.
 */
#pragma once

#include "battle/BattleBase.h"
#include "battle/tables/BattleTables.h"
#include "game/TestGame.h"
#include "game/hero/ConfigManager.h"
#include "game/stage/BattleMusicMgr.h"
#include "game/stage/views/BattleScene.h"
#include "game/stage/views/field/BattleFieldView.h"
#include "game/stage/views/field/BattleHumanView.h"
#include "game/stage/views/field/BattleTeamView.h"
#include "ui/scenes/AssetManager.h"
#include "ui/scenes/SceneMgr.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

/// A battle's field without the screen around it. The rules run only by `fight`, so that a test can also
/// tell the field events of its own.
class TestField : public testing::Test, battle::BattleListener {
protected:
    struct Squad {
        int teamPos;
        std::string hero, soldier;
        int soldiers = 12;
    };

    void start(const std::vector<Squad>& own, const std::vector<Squad>& enemy) {
        game.login();
        gSceneMgr->replaceScene(std::make_unique<BattleDebugScene>());
        game.pass(0.1s);
        battle::BattleRecord record{.seed = 7};
        std::vector<std::string> heroes, soldiers;
        // Camp 0 is the own side and goes in first, which decides the numbers of the teams.
        for (const int camp : {0, 1})
            for (const Squad& squad : camp == 0 ? own : enemy) {
                record.campList[camp].push_back({.heroid = squad.hero,
                                                 .hero_pos = 1,
                                                 .team_pos = squad.teamPos,
                                                 .star = 3,
                                                 .military_lv = 2,
                                                 .soldier = {squad.soldier, squad.soldiers}});
                heroes.push_back(*gConfig->getImgById(squad.hero));
                soldiers.push_back(*gConfig->getImgById(squad.soldier));
            }
        // Loading goes on while the game's time passes, so the loop has to move it. The field is
        // built after the last picture has arrived.
        bool isLoaded = false;
        gAsset->loadResource(scope, gAsset->getBattleResource(heroes, soldiers),
                             [&](int done, int all) { isLoaded = done == all; });
        while (!isLoaded) game.pass(0.1s);
        gBattleMusicMgr->init(heroes);
        rules = std::make_shared<battle::BattleBase>(gConfig->tables(), record);
        rules->setListener(this);
        field = &engine().scene()->add(std::make_unique<BattleFieldView>(rules));
        game.pass(0.1s);
    }

    void fight(int frames) {
        // The order matters: the rules take a step, their events reach the field, and then the
        // animations move, so each frame shows what was decided in it.
        for (int frame = 0; frame < frames; ++frame) {
            rules->mainLoop();
            showHeard();
            gBattleMusicMgr->update(battle::frameTime);
            game.pass(1s / 30.0);
        }
    }
    void showHeard() {
        // The list is emptied before the first event is shown, so no event is shown twice and new
        // ones that come meanwhile are kept for the next call.
        for (const battle::BattleEvent& event : std::exchange(heard_, {})) field->show(event);
    }
    void tellTeam(battle::TeamNo team, battle::BattleEvent::What what) { field->show({0, team, 0, what}); }
    void tellFigure(battle::FigureNo figure, battle::BattleEvent::What what) {
        // The team is looked up in the rules, so the figure has to be known to them even if the
        // event is made up.
        field->show({0, rules->figure(figure).team, figure, what});
    }

    /// Everything of this name in the field, or only what is seen.
    std::vector<Node*> all(std::string_view name, bool onlyShown = true) {
        std::vector<Node*> found;
        const std::function<void(Node&)> search = [&](Node& node) {
            // A hidden node ends the search below it, so a visible child of a hidden parent is not
            // found.
            if (onlyShown && !node.isVisible()) return;
            if (node.name() == name) found.push_back(&node);
            for (const auto& child : node.children()) search(*child);
        };
        search(*field);
        return found;
    }
    // Takes the visible children of all visible nodes of this name; with one such container for
    // each team the count covers both sides.
    std::vector<Node*> shownIn(std::string_view layer) {
        std::vector<Node*> shown;
        for (const Node* each : all(layer))
            for (const auto& child : each->children())
                if (child->isVisible()) shown.push_back(child.get());
        return shown;
    }
    // Throws if the team is not in the field or is hidden, which fails the test at once.
    BattleTeamView& team(battle::TeamNo no) {
        return dynamic_cast<BattleTeamView&>(*all("team" + std::to_string(no)).at(0));
    }

    // Declared first and so destroyed last, after the scope and the rules.
    TestGame game;
    Scope scope;
    std::shared_ptr<battle::BattleBase> rules;
    BattleFieldView* field = nullptr;

private:
    void hear(const battle::BattleEvent& event) override { heard_.push_back(event); }

    std::vector<battle::BattleEvent> heard_;
};
