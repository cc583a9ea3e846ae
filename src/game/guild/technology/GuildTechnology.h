#pragma once

#include "base/Signal.h"
#include "game/guild/GuildRequest.h"
#include "game/guild/technology/GuildTechnologyActions.h"

#include <map>
#include <string>
#include <vector>

/// Members give to the guild's technologies and get honour for it, which the guild's store takes. A finished
/// upgrade helps the player's city, until the session ends, when this client has started it.
class GuildTechnology {
public:
    GuildTechnology();
    Signal<> changed;

    // --- The store for honour
    const std::optional<GuildStoreRecord>& store() const { return store_; }
    void getGroupStore(std::function<void()> done);
    void refreshShop(std::function<void()> done = {});
    void BuyItem(const std::string& itemid, int buy_num, GuildAnswered<Buy_Guild_Item> done = {}) const;

    // --- Donations
    const std::optional<GuildTechView>& techInfo() const { return tech_; }
    void getTechView(std::function<void()> done = {});
    void donate(const std::string& tech_id, int type, std::function<void()> done = {});
    void cancelDonateTime(std::function<void()> done = {});
    /// The ranking of now, or the one of all times. Each is asked for once; `done` hears only of that.
    void getDonateRank(GuildDonateRank::Type type, std::function<void()> done);
    const std::vector<GuildDonor>* donateRank(GuildDonateRank::Type type) const;
    void getDonateRanking(int type, GuildAnswered<GuildDonateRanking> done) const;

    // --- Upgrades
    void techUpgrade(const std::string& tech_id, std::function<void()> done = {});
    void addTechEffect(int type, double value);
    /// 0 when no finished upgrade has it.
    double techEffect(int type) const;
    double getDescTechTimeTech() const { return techEffect(38); }
    double getPeopleExtraTech() const { return techEffect(58); }
    double getHospitalExtraTech() const { return techEffect(60); }
    /// How far the technologies have come, for the seven-day tasks.
    int getTechValue() const;
    struct Match {
        bool isReached = false;
        int value = 0;
    };
    Match bolTechValueMatch(int value, int need) const;

private:
    void applyEffects() const;
    void forget();

    std::optional<GuildStoreRecord> store_;
    std::optional<GuildTechView> tech_;
    std::map<GuildDonateRank::Type, std::vector<GuildDonor>> ranks_;
    std::map<int, double> effects_;  ///< by type
    Scope scope_;
};
