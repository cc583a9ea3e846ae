#pragma once

#include "core/player/User.h"
#include "game/lord/equip/LordEquip.h"
#include "ui/scenes/MgrBase.h"

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

/// A change to the sockets of one piece.
struct GemChange {
    enum Key { Set = 1, TakeOut = 2, TakeOutAll = 3 } key = Set;
    std::string idu;
    std::string id;    ///< the gem; not for `TakeOutAll`
    int position = 0;  ///< the socket; not for `TakeOutAll`
};

/// Sets gems into the lord's equipment, composes them, buys their boxes and forges pieces. It keeps nothing:
/// gems lie in the bag or in `gem` of a piece's record.
///
/// Every answer is booked and every refusal shown, whether or not the asking screen is still there. `done` is
/// called after a success, while `owner` lasts.
class GemMgr : public MgrBase {
public:
    using Then = std::function<void()>;

    // --- Gems in the bag
    struct Held {
        std::string id;
        int num = 0;
    };
    /// In the order of the item table's `sort`.
    std::vector<Held> gemNumGet() const;
    int getNum(const std::string& id) const;
    /// How many gems of this level can be composed: of one kind, counted from 0, or of all counted kinds.
    int getLvGemNum(int level, std::optional<int> kindIndex = {}) const;
    /// Calls back after each change to the count of a gem or of the forging material.
    void followBag(const Scope& owner, Then changed) const;

    // --- Pieces
    /// Those that take gems: the worn ones first, then by `sort`, then the most strengthened.
    std::vector<EquipPiece> pieces() const;
    /// The gems of a piece by their sockets.
    std::map<int, std::string> getInsertData(const std::string& idu) const;
    /// Where the next gem goes: the lowest empty socket, open or not. The first one of a full piece.
    int nextSocket(const std::string& idu) const;

    // --- What the player could do
    bool checkCanInsertGem(const std::string& idu, const std::string& equipId) const;
    bool checkHaveEquipCanInsertGem() const;
    bool checkHaveCanComposeGem() const;
    bool checkCanForge() const;

    // --- Requests
    /// For a closed socket nothing is sent and nothing shown.
    void gemInsertView(const GemChange& change, const Scope& owner, Then done);
    /// Turns `num` gems, a multiple of four, into gems of the next level.
    void composeGem(const std::string& id, int num, const Scope& owner, Then done);

    /// Opens the shop for gem boxes, or tells from which level on the lord may buy.
    void openShop() const;
    /// Counts of 0 are left out; without any other nothing is sent.
    void buyBoxes(std::map<std::string, int> counts, const Scope& owner, Then done);

    /// One step, or as many as it takes to reach `target`. A step that fails may lower the level.
    void forgeGem(const std::string& idu, std::optional<int> target, const Scope& owner,
                  std::function<void(int finalLv)> done);
    /// The chance of the step from this level to the next, from 0 to 1.
    double getForgeChance(int level) const;
    /// The level below which the player's super-VIP level lets no piece fall.
    int getForgeFloor() const;
};

inline constexpr Module<GemMgr> gGemMgr;
