#pragma once

#include "base/Words.h"
#include "engine/nodes/Node.h"

#include <optional>
#include <string>

class Data;
class Layout;

/// The lord of a camp in an arena, as a battle's record describes him.
struct Opponent {
    std::string name = "nick_name";
    std::string gName;     ///< of his guild; empty without one
    bool isRobot = false;  ///< `npc_id` is set
    std::optional<int> rank, vip;
    bool active = false;  ///< his VIP time runs
    double sword = 0;
    int lv = 0;
    std::string img, head;

    static Opponent read(const Data& lord);
    /// A robot is named after the band of his rank.
    Finished shownName() const;
};

/// The card that tells the player whom he fights. A tap slides it up out of sight, and down again.
class BattlePlayerView : public Node {
public:
    /// `isDebug` shows its area.
    explicit BattlePlayerView(const Opponent& opponent, bool isDebug = false);

    /// Ignored while the card slides.
    void showOpen(bool open);

private:
    void createBase(const Opponent& opponent);
    void createHead(const Opponent& opponent);

    Layout* content_;
    Layout* handles_;
    bool isOpen_ = true;
};
