#pragma once

namespace battle {

/// A team or a figure. Each lives until its battle goes, since timer entries, pairs and slots go on naming
/// it.
class LogicBase {
public:
    explicit LogicBase(int number) : no(number) {}
    LogicBase(const LogicBase&) = delete;
    LogicBase& operator=(const LogicBase&) = delete;
    virtual ~LogicBase() = default;

    const int no;          ///< its `TeamNo` or `FigureNo`
    bool invalid = false;  ///< it has left the battle, and the timer drops its entries
};

}  // namespace battle
