#pragma once

#include "base/Scoped.h"
#include "base/Signal.h"
#include "core/player/User.h"
#include "game/gifts/newserver/NewServerRecords.h"
#include "game/task/GoalEnums.h"

#include <map>

struct NewServerGoalRow;

/// The goals of a ranking are rewarded when it has closed, all others while the race runs.
GoalOffer offerOf(const RaceGoals& goals, const RaceGoal& goal, const NewServerGoalRow& row);
bool isRanking(const NewServerGoalRow& row);

/// The race that opens a new server: only the first who meet a goal get its reward. Refusals are shown.
class OpenServerMgr : public ModuleBase {
public:
    void onLogin(const LoginData& login, Done done) override;

    /// Whether the server holds a race, or still rewards its ranking.
    bool isOpenActivity() const;
    /// By a key of `payment_server_new`. Null when the server has told nothing of it.
    const RaceGoals* find(int type) const;

    /// Asks for the race anew.
    void getData(const Scoped<>& arrived = {}, bool mask = true);
    /// Books the reward of a goal and shows it.
    void getReward(int type, int number);

    Signal<> changed;

private:
    std::map<int, RaceGoals> race_;
};

inline constexpr Module<OpenServerMgr> gOpenServerMgr;
