#pragma once

#include "base/Scoped.h"
#include "game/world/WorldMessages.h"

#include <map>
#include <string>
#include <vector>

/// The army that the player puts together for one march, or for hiding in the sanctuary. It keeps to what is
/// at home, and to what may go.
class ArmyDraft {
public:
    explicit ArmyDraft(SHOW_ACTIONVIEW target);

    struct Kind {
        std::string id;
        int usable = 0;
        int chosen = 0;
        int weight = 0;  ///< the load that one carries
    };
    /// Some may have come home or gone meanwhile. True when others can be chosen than before.
    bool countSoldiers();
    /// All kinds at home, the best first.
    const std::vector<Kind>& soldiers() const { return soldiers_; }
    const std::vector<std::string>& heros() const { return heros_; }
    bool hasLord() const { return hasLord_; }

    bool isHiding() const { return !target_.time_id.empty(); }
    int heroLimit() const;  ///< 0 for an army that goes without heroes
    bool canTakeLord() const;
    int soldierLimit() const;

    int soldierCount() const;
    int load() const;
    /// What there is to gather; 0 for any other march.
    int stock() const;
    int marchTime() const;  ///< seconds

    // --- The player's choices. Soldiers for whom there is no room stay at home.
    void choose(const std::string& id, int count);
    void chooseHeros(std::vector<std::string> heros);
    void takeLord(bool takes) { hasLord_ = takes && canTakeLord(); }
    /// The best heroes, and the best soldiers up to the limit.
    void chooseQuickly();
    /// The army that last went against monsters, as far as it is at home.
    void chooseAgain(const Data& formation);

    /// `left` is called once it is on its way. If it can't go, the player has been told why.
    void send(const Scoped<>& left) const;

private:
    std::map<std::string, int> chosen() const;
    int room() const { return std::max(0, soldierLimit() - soldierCount()); }
    FormationDataStruct formation() const;
    void keepWithinLimit();

    SHOW_ACTIONVIEW target_;
    std::vector<Kind> soldiers_;
    std::vector<std::string> heros_;
    bool hasLord_ = false;
};
