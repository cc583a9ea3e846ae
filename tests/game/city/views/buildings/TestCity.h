#pragma once

#include "core/Timer.h"
#include "core/messages/GlobalEvent.h"
#include "game/TestGame.h"
#include "game/city/CityMgr.h"
#include "game/city/Costs.h"
#include "game/city/views/buildings/BuildingBase.h"
#include "game/city/views/map/CityScene.h"
#include "game/city/views/map/CityView.h"
#include "ui/screens/HeardNames.h"

#include <gtest/gtest.h>

/// A player in the city, who looks at a building before touching it. What the buildings send is noted.
class TestCity : public TestGame, public HeardNames {
public:
    explicit TestCity(std::string uid = "guest") : uid_(std::move(uid)) { login(uid_); }

    /// Changes what the server holds of the player, who then logs in anew.
    void comeBackTo(const std::function<void(Data& state)>& change) {
        server.with(
            [&](localserver::World& world) { change(world.accounts.at(gNetwork->getToken()).state); });
        restart();
        login(uid_);
    }

    static Building& on(int slot) { return *gCityMgr->buildings.getBuildingById(slot); }
    /// Puts the building to the right of the queue strips.
    void lookAt(int slot) {
        getCityView()->lookAt(CityView::placeOf(slot) + Vec2{-160 / getCityView()->scale().x, 100});
        pass(0.1s);
    }
    void tapBuilding(int slot) {
        lookAt(slot);
        tap(text::of("building", slot, ".picture"));
        pass(0.9s);
    }
    /// Whether a marker or bar of this name stands over the building.
    bool isOver(int slot, const std::string& name) { return has(text::of("over", slot, '.', name)); }
    void tapOver(int slot, const std::string& name) {
        lookAt(slot);
        tap(text::of("over", slot, '.', name));
        pass(0.3s);
    }
    /// The names of the open ring's buttons.
    std::string ring() {
        std::string names;
        if (has("buildControl"))
            for (const auto& button : part("buildControl").children())
                if (!button->name().empty()) names += (names.empty() ? "" : " ") + button->name();
        return names;
    }
    void press(const std::string& button) {
        tap("buildControl." + button);
        pass(0.5s);
    }
    /// Agrees to a price in diamonds.
    void confirm() {
        tap("btn1");
        pass(0.5s);
    }

    /// Buys the rest of the building's job, and expects it to cost what its time is priced at.
    void finishForDiamonds(int slot, const std::string& timer) {
        tapBuilding(slot);
        const double diamonds = gUser->getItem("D"),
                     price = getNeedDiamond({.need_time = gTimer->getCountDown(timer)});
        press("job_imme");
        confirm();
        EXPECT_NEAR(diamonds - gUser->getItem("D"), price, 1);
        EXPECT_FALSE(isOver(slot, "countDown"));
        EXPECT_FALSE(isOver(slot, "collect"));
    }
    /// Who asks for help without a guild is shown how to find one.
    void closeGuilds() {
        pass(0.5s);
        if (has("btnJoin")) tap("btnJoin");
        pass(0.5s);
        while (has("btnClose")) {
            tap("btnClose");
            pass(0.5s);
        }
    }

private:
    std::string uid_;
};
