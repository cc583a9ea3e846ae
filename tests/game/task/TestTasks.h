#pragma once

#include "base/Json.h"
#include "game/SoundScreen.h"
#include "game/city/views/buildings/TestCity.h"
#include "game/task/TaskMgr.h"
#include "ui/rewards/RewardMessages.h"
#include "ui/screens/Controls.h"

/// A player in the city, at a chosen point of the task chains.
class TestTasks : public TestCity {
public:
    /// `tasks` is laid over the server's record, as in `{"main": "MQ_170", "states": {"MQ_170": 2}}`.
    explicit TestTasks(const char* tasks = nullptr, std::string uid = "guest") : TestCity(std::move(uid)) {
        tasks ? comeBackWith(tasks) : pass(1s);
    }
    void comeBackWith(const char* tasks) {
        comeBackTo([&](Data& state) {
            for (const auto& [key, value] : readJson(tasks).data.entries())
                state["more"]["tasks"].set(key, value);
        });
        pass(1s);
    }

    static BaseScene& scene() { return gSceneMgr->getScene(); }
    static Node* control(const char* id) {
        const auto* found = gControls->getControlById(id);
        return found ? found->ctrl.get() : nullptr;
    }

    /// Taps, and waits until the panel takes taps again.
    void choose(const std::string& name) {
        tap(name);
        pass(1.1s);
    }
    /// Answers the person until the dialogue closes.
    void answerAll() {
        for (int page = 0; page < 5 && has("html"); ++page) choose("html");
    }
    /// Until the banner of a hand-in and its pop-up have gone.
    void collect() {
        pass(1s);
        for (int tries = 0; tries < 8 && scene().getView<GainReward>(); ++tries) pass(1s);
    }
    /// The ids in a panel's list, from the top.
    std::string rows(const std::string& list = "quickLead.taskList") {
        std::string ids;
        for (const auto& row : part(list).children().front()->children()) ids += row->name() + ' ';
        return ids;
    }
    std::size_t handIns() { return server.received("TaskAction.getTaskReward").size(); }
};
