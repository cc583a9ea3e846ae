#pragma once

#include "battle/tables/Attributes.h"

#include <string>

namespace battle {

/// `None` is a buff whose `type` is not "state".
enum class BuffState : std::uint8_t { None, Stone, Ice, Sleep, Coma, Float, Imp, Twine, Invincible };
inline constexpr int buffStates = int(BuffState::Invincible) + 1;

/// One entry of a buff's `effect`.
struct BuffEffect {
    enum class Kind : std::uint8_t { Hp, Anger, Shield, Bonus, Unread };

    std::string name;  ///< for descriptions
    Kind kind = Kind::Unread;
    double Bonuses::*bonus = nullptr;  ///< of the kind `Bonus`
    double value = 0;
};

/// How a buff shows: a row of `skill_buff2`.
struct BuffLook {
    enum class Pos : std::uint8_t { None, Head, Body, Feet, TeamUp, TeamUnder };
    enum class Func : std::uint8_t { None, Gold, Petrifaction, Ice, SlowDown, Floating };
    enum class RemoveFunc : std::uint8_t { None, SpdRecover };

    std::string animationId;  ///< empty without a sprite
    Pos pos = Pos::None;
    double deltax = 0, deltay = 0;
    bool flash = false;    ///< a pulsing halo under the team
    bool flashUp = false;  ///< a blinking halo over it
    bool filter = false;   ///< `func` sets a colour filter, which the buff's end clears
    Func func = Func::None;
    RemoveFunc removefunc = RemoveFunc::None;
};
/// A look, and the `other` that is shown with it.
bool readValue(std::vector<BuffLook>& looks, const Data& data, Reading& reading);

/// What a battle needs of a row of `skill_buff`.
struct BuffInfo {
    std::string buff_id;
    int buff_lv = 1;
    BuffState state = BuffState::None;
    int pp_lv = 0;                   ///< the level of a state
    double d_time = 0;               ///< seconds, above 0
    std::optional<double> interval;  ///< seconds between ticks, above 0
    int stack_limit = 0;
    bool attack = false, move = false, skill = false;  ///< what the team may still do
    bool attacked_react = false;                       ///< its end lets the team refill its slots
    bool break_act = false;                            ///< cancels an ultimate that waits for its release
    bool inbuff = false;                               ///< refuses and clears harmful buffs
    bool isHarmful = false;                            ///< `positive` is 0
    std::optional<double> non_ph, non_mh;              ///< immunities: any value gives one
    std::vector<BuffEffect> effect;                    ///< in ascending byte order of the names

    // --- Set by `BattleTables`
    /// The same for all levels of a `buff_id`, and below `BattleTables::buffKinds()`: counts the stacks.
    int kind = 0;
    /// The display row and its `other`. Only a first level has any.
    std::vector<BuffLook> looks;
};
bool readValue(BuffInfo& buff, const Data& data, Reading& reading);

}  // namespace battle
