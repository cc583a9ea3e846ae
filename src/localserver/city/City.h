#pragma once

#include "localserver/Actions.h"

#include <string>

namespace localserver {

/// The city of the player who asks, with the rules that its actions share.
class City {
public:
    explicit City(Caller& caller);

    double now() const { return now_; }
    /// The player's money, as every answer tells it.
    const Data& money() const { return money_; }
    void earn(const std::string& code, double amount);
    /// Costs of a table row, in resources and items. False, and nothing is taken, when something is short.
    bool pay(const Data& cost);
    /// The same in no time: diamonds stand in for the time and for what is short.
    bool payAtOnce(const Data& cost);
    /// Diamonds for ending a work so many seconds early.
    bool payForTime(double seconds);
    bool payDiamonds(double count);
    /// The lord's power, to which each building adds by its level.
    Data power() const { return state_["lord"]["sword"]; }
    /// A building of this kind goes from one level to another; 0 is none.
    void movePower(const std::string& id, std::int64_t from, std::int64_t to);

    /// Nothing for a free slot.
    Data building(const Data& slot) const { return record_["building_list"][slot.text()]; }
    Data buildings() const { return record_["building_list"]; }
    /// A copy, as answers tell it.
    Data buildingFor(const Data& slot);
    /// Producers make nothing while somebody works on them: their last harvest moves on by that time. To be
    /// called before anybody reads when it was.
    void restProducers();
    /// The hospital whose record holds the cure of all hospitals, as "curetime"; nothing without a cure.
    Data cure() const;
    /// Of the highest one; 0 when there is none.
    std::int64_t levelOf(const std::string& id) const;
    /// Of all hospitals: one cure takes so many.
    std::int64_t beds() const;
    /// The level that a building has, which rises when the work on it ends.
    std::int64_t level(const Data& slot) const;
    Data row(const std::string& id, std::int64_t level) const;
    /// Whether castle, lord and the other buildings allow this level.
    bool allows(const Data& row) const;
    /// Whether buildings of this kind stand on such a place, and the castle has opened it.
    bool isPlaceFor(const std::string& id, const Data& slot) const;
    /// Whether the castle allows one more of them.
    bool hasRoomFor(const std::string& id) const;

    // --- Queues: "1" is the player's own, "2" a rented one. A work ends at the "time" of its queue's record,
    // --- for everybody and everything: whatever shortens it moves that.
    /// Nothing when nobody works on this slot.
    Data workOn(const Data& slot) const;
    bool hasQueue(const std::string& queue) const;
    bool isFree(const std::string& queue) const;
    /// The technology of the player's guild takes its share off these seconds.
    void begin(const std::string& queue, const Data& slot, double seconds);
    /// Returns the end.
    double rentQueue(double seconds);

    const Data& record() const { return record_; }

private:
    Data queue(const std::string& number);
    double priceOf(const Data& cost) const;
    double count(const std::string& code) const;
    void set(const std::string& code, double count);

    Caller& caller_;
    double now_;
    Data state_, record_, money_, items_;
};

/// The city as it is now, for a player who comes back to it.
Data mainCityOf(Caller& caller);

}  // namespace localserver
