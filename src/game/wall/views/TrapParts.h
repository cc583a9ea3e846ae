#pragma once

#include "engine/nodes/Node.h"
#include "game/wall/WallRecords.h"

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

class Layout;
class Sprite;
class WallPage;
struct SoldierRow;

// The parts that the screens of the traps share.

/// Puts the picture of a kind of trap on its place in a layout.
Sprite& addTrapIcon(Node& place, const SoldierRow& row);

/// What an order needs of one resource, with a "+" that leads to more of it when the player is short.
class TrapCostCell : public Node {
public:
    enum class Digits { Abbreviated, All };
    TrapCostCell(std::string code, Digits digits);

    void show(const std::map<std::string, double>& resources);

private:
    std::string code_;
    Digits digits_;
    double need_ = 0;
    Layout* cell_;
};

/// The part "accelerateNode" of a page, which counts a training or a repair down.
class TrapWorkPanel : public Node {
public:
    struct Options {
        const std::optional<TrapWork>& work;  ///< in the wall's command
        std::function<void()> cancel, hurry;
        const char* idle;  ///< the part that is shown while nothing runs
    };
    TrapWorkPanel(const WallPage& page, const Options& options);

    /// Returns whether the work runs.
    bool refresh();

private:
    double secondsLeft() const;
    void updateTime();

    const WallPage& page_;
    const std::optional<TrapWork>& work_;
    const char* idle_;
};
