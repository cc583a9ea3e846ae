#pragma once

#include "base/Signal.h"
#include "core/player/User.h"

struct TargetRow;

/// The chain of goals that leads a growing lord. Goals without a reward are passed as soon as they are
/// reached, the others when the player has claimed them.
class TargetGiftMgr : public ModuleBase {
public:
    void init() override;

    /// The present goal is its `cur_id`: -1 until it is known, and beyond the table when all are behind him.
    const Data& data() const { return data_; }
    int currentId() const { return static_cast<int>(data_["cur_id"].whole()); }
    bool bolTargetFinish() const;

    /// Whether the player may press the goal's button. A goal that sends him for a reward is passed only when
    /// he has taken that one, too.
    static bool isReached(const TargetRow& goal);

    /// Takes the reward of the present goal.
    void claim();

    /// Another goal, or something that may have brought the present one nearer.
    Signal<> changed;

private:
    void begin();
    void advance();
    void setTargetId(int id);

    Data data_ = Data::map({{"cur_id", -1}});
    Scope listening_;
};

inline constexpr Module<TargetGiftMgr> gTargetGiftMgr;
