#pragma once

#include "core/player/User.h"
#include "game/SoundScreen.h"
#include "game/city/views/buildings/TestCity.h"

#include <map>

/// A player in the city who deals with soldiers.
class TestArmy : public TestCity {
public:
    using TestCity::TestCity;

    /// Taps, and waits for answers and opening dialogs.
    void click(const std::string& name) {
        tap(name);
        pass(0.7s);
    }
    void open(const ViewArguments& view) {
        gCityMgr->openView(view);
        pass(0.7s);
    }
    double number(const std::string& label) { return text::toNumber(text(label)).value(); }
    Data lastSent(const char* action) {
        const auto sent = server.received(action);
        return sent.empty() ? Data() : sent.back();
    }

    struct Kind {
        int sum = 0, hurt = 0, march = 0;
    };
    /// Logs in anew with just these soldiers, no cure, and these amounts of the resources that are named.
    void comeBackWith(const std::map<std::string, Kind>& kinds,
                      const std::map<std::string, double>& score = {}) {
        comeBackTo([&](Data& state) {
            Data list = Data::map();
            for (const auto& [id, kind] : kinds)
                list.set(
                    id,
                    Data::map(
                        {{"soldier_id", id}, {"sum", kind.sum}, {"hurt", kind.hurt}, {"march", kind.march}}));
            state.set("soldier_list", list);
            for (Data& building : state["maincity"]["building_list"].values()) building.set("curetime", {});
            for (const auto& [code, amount] : score) state["user_info"]["score"].set(code, amount);
        });
    }
};
