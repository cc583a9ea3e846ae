#pragma once

#include "base/Scoped.h"
#include "base/Signal.h"
#include "game/gifts/newserver/Invitations.h"
#include "game/gifts/newserver/NewServerRecords.h"
#include "ui/scenes/MgrBase.h"

#include <map>
#include <optional>
#include <string>

/// The events of a new server, but for its race: goals with rewards, the fourteen days of buying diamonds,
/// invited friends, and codes. The month card beside them is that of `ActivityMgr`. Refusals are shown.
class newServerActivityMgr : public MgrBase {
public:
    static constexpr const char* purchases = "D_payment";  ///< the kind of goals for buying diamonds

    void onLogin(const LoginData& login, Done done) override;

    // --- Goals
    /// By kind: "lord_lv", "D_payment" …
    const std::map<std::string, NewServerGoals>& getData() const { return goals_; }
    /// Asks for them and then for the month card, while the events run. `done` is called in any case.
    void updateData(Scoped<> done = {});
    /// For the screens that show all of it: also asks for the invitations, and without the events, too.
    /// `done` is called once they have come.
    void updateAll(Scoped<> done = {});
    /// Takes a record that has come inside another answer.
    void setViewData(const Data& record);
    /// Takes a goal's reward, books it and shows it.
    void getReward(const std::string& kind, int number);

    // --- The fourteen days: the goals for buying diamonds. The login tells of them also where the other
    // events don't run.
    /// Null without them.
    const NewServerGoals* getFourteenPayData() const { return fourteenDays_ ? &*fourteenDays_ : nullptr; }
    /// The seconds that are left of them.
    double isActivityEnd() const;

    /// Asks for the cards anew. `done` is called in any case.
    void updateMonthCard(Scoped<> done = {});

    /// Takes what a gift code brings, books it and shows it.
    void exchangeCode(const std::string& code);

    Invitations invitations;
    /// Any of the goals.
    Signal<> changed;

private:
    void setData(NewServerView view);

    std::map<std::string, NewServerGoals> goals_;
    std::optional<NewServerGoals> fourteenDays_;
};

inline constexpr Module<newServerActivityMgr> gNewServerActivityMgr;
