#pragma once

#include "core/player/ModuleBase.h"
#include "core/player/User.h"
#include "game/cityfunctions/alchemy/HAlchemyCommand.h"

#include <optional>
#include <string>

/// Of a place in the workshop.
enum class AlchemyState {
    Empty,
    Waiting,   ///< its item can be changed
    Changing,  ///< also in the very second of the end
    Ready,     ///< what has come of the item can be collected
};
/// `slot` is null for an empty place.
AlchemyState alchemyStateOf(const AlchemySlot* slot, double now);

/// Tells what lies in the places of the workshop, which are called "1", "2" and "3".
class AlchemyMgr : public ModuleBase {
public:
    /// Empty for an empty place.
    std::string getItemIdByPosId(const std::string& pos) const;
    std::optional<double> getEndTimeByPosId(const std::string& pos) const;
    bool checkHaveItem(const std::string& pos) const;
    /// Also when the change is over.
    bool checkItemIsChanging(const std::string& pos) const;
    bool checkItemCanGet(const std::string& pos) const;
    /// No other change can start, either because one runs or because its result has not been collected.
    bool checkIsChanging() const;
    bool checkIsEmpty() const;

private:
    const AlchemySlot* find(const std::string& pos) const;
};

inline constexpr Module<AlchemyMgr> gAlchemyMgr;
