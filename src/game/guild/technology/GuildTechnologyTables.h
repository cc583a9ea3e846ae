#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// A level of one of the guild's technologies, as the server's table has it.
struct GuildTechLevelRow {
    struct Effect {
        int type = 0;
        double number = 0;
    };
    int type = 1;  ///< 1 basic, 2 battle, 3 advanced
    std::optional<Effect> effect;
    int need_star = 0;
    double cool_time = 0;  ///< seconds that the upgrade takes
    double exp_need = 0;   ///< to reach this level
    std::string icon;
    bool open = false;
};

/// The guild's technologies. Whatever there isn't is 0. Levels and stars count from 1.
namespace guildTechnology {

constexpr int getStarNum() { return 5; }

int getMaxLvById(std::string_view id);
/// The row of a level that there isn't is empty.
const GuildTechLevelRow& getRow(std::string_view id, int lv);
/// The same, but the last row for every higher level.
const GuildTechLevelRow& getLastRow(std::string_view id, int lv);
inline int getTypeByIdLv(std::string_view id, int lv) { return getLastRow(id, lv).type; }
inline std::string getIconById(std::string_view id) { return getRow(id, 1).icon; }
inline bool getIsOpenById(std::string_view id, int lv) { return getLastRow(id, lv + 1).open; }
/// Experience of all levels below this one.
double getCurLvSumExp(std::string_view id, int lv);

// --- The bar to the next level, which five stars divide
int getCurStarNumByIdLvExp(std::string_view id, int lv, double exp);
double getSumExpByLvStar(std::string_view id, int lv, int star);
/// The part that follows the star.
double getExpByLvStar(std::string_view id, int lv, int star);

}  // namespace guildTechnology

/// Experience by the kind of technology: for each level one value for every star.
namespace guildTechnologyExp {

/// Empty when there is no such kind or level.
std::vector<double> getStars(int type, int lv);
int getStarByLvExp(int type, int lv, double exp);
double getSumExpByLvStar(int type, int lv, int star);
std::optional<double> getExpByLvStar(int type, int lv, int star);
int getMaxLv(std::string_view id);
/// This level and all below it.
double getCurLvSumExp(int type, int lv);

}  // namespace guildTechnologyExp

/// What a member gets for giving something to a technology, by the kind of gift.
struct GuildDonationRow {
    struct Reward {
        int score = 0, honor = 0;
    };
    Reward reward;
    int need_star = 0;
};
const GuildDonationRow& getGuildDonation(int type);

namespace guildDonationRules {
double getTimeLimit();
double getResCrit();
double getDiaCrit();
double getClearTimeRate();
}  // namespace guildDonationRules
