#pragma once

#include "game/hero/GrowthTables.h"
#include "game/hero/HeroViewMessages.h"

#include <memory>

class HeroMgr;

/// What the player asks of the server for his heroes, ranks apart. Each request shows the text of a refusal,
/// and books a success (hero, bag, dots) whether or not the asker is still there.
class HeroActions {
public:
    explicit HeroActions(HeroMgr& mgr) : mgr_(mgr) {}

    /// From soul stones. The hero joins, and the stones go, when his card closes.
    void getHeroSummon(const std::string& id);

    struct ExpItems {
        std::string item_id;
        std::int64_t item_num = 1;
        /// From `hero::previewExp`. The server doesn't tell the new level: without this only the power
        /// changes.
        std::optional<HeroLevel> chang_data;
    };
    void lvUpByExpItem(const std::string& id, ExpItems items, Scoped<const HeroExpUsed&> callback = {});
    /// One step of a hold: so many experience items, but no more than the bag holds and the lord's level
    /// allows. Nothing is sent while the step before waits for its answer.
    void feed(const std::string& id, const std::string& item, int count, Scoped<const HeroExpUsed&> callback);

    /// The answer opens the result panel; the callback follows its button.
    void lvUpStar(const std::string& id, Scoped<const HeroAdvance&> confirmed = {});

    enum class Training { Once = 1, Quick = 2 };
    struct Trained {
        std::string msg;  ///< "success", the text key of a refusal, or empty when no answer came
        bool break_flag = false;
    };
    /// `star` is the hero's once he has broken through. A callback takes over showing a refusal.
    void breachHero(const std::string& id, Training type, int star,
                    std::optional<Scoped<const Trained&>> callback = {});

    // --- Skills. No screen offers these.
    /// The callback gets the seconds that the upgrade has added to the cool-down.
    void lvUpSkill(const std::string& id, const std::string& skill, int type, Scoped<int> callback = {});
    void activateSkill(const std::string& id, const std::string& skill, Scoped<> callback = {});
    /// Ends the cool-down for so many diamonds.
    void delSkillCd(int total_num, Scoped<> callback = {});
    /// The answer isn't used.
    void getHeroDetailInfo(const std::string& id);

private:
    HeroMgr& mgr_;
    std::weak_ptr<const void> feeding_;  ///< lives in the callback of that request, however it ends
};
