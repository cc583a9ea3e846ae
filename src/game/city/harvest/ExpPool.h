#pragma once

#include "base/Scope.h"
#include "base/Scoped.h"
#include "base/Signal.h"
#include "game/hero/GrowthTables.h"

#include <cstdint>
#include <map>
#include <string>

class CityRequests;
struct HeroAnswer;

/// Experience that the altar gathers, for heroes to draw from. What is known of it is as old as the last
/// answer.
class ExpPool {
public:
    struct Hero {
        std::string hero_idu;
        HeroLevel level;
    };

    explicit ExpPool(CityRequests& requests) : requests_(requests) {}

    std::int64_t produce() const { return produce_; }  ///< what it holds
    const std::map<std::string, Hero>& hero_list() const { return heroes_; }
    void requestView();
    Signal<> renewed;  ///< the heroes are others than before
    Signal<> changed;  ///< it holds more or less

    /// What a hero takes at once. Above level 30 he takes a level in two halves. Nothing when his lord is no
    /// further than he.
    static std::int64_t amountFor(const HeroLevel& hero, int lordLv, std::int64_t pool);
    /// Raises the hero. `done` hears whether the server agrees.
    void pour(const std::string& id, std::int64_t amount, Scoped<bool> done);

private:
    void raise(const std::string& id, std::int64_t amount, const HeroAnswer& answer);

    CityRequests& requests_;
    std::int64_t produce_ = 0;
    std::map<std::string, Hero> heroes_;  ///< by their ids
    Scope scope_;
};
