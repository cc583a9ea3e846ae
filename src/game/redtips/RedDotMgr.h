#pragma once

#include "base/Data.h"
#include "core/tables/ItemTable.h"
#include "ui/scenes/MgrBase.h"

#include <optional>
#include <string>
#include <string_view>

/// States of red dots by the keys of `RED_DOT`, each on or off or with a state for each single thing. Nothing
/// creates this manager: the badges that players see follow `RedTips`.
class RedDotMgr : public MgrBase {
public:
    void init() override;
    void onLogin(const LoginData& login, Done done) override;

    /// Everything, once, in the city.
    void doCheck();
    void doCheckItemChange(std::string_view item, std::optional<ITEM_TYPE> type = {});

    /// Without a thing the key itself is set.
    void updateRedDotState(const std::string& id, bool on, const std::string& extId = {});
    /// A key is on while any of its things is.
    bool getRedDotState(const std::string& id, const std::string& extId = {}) const;
    /// The things of a key, for widgets to bind to.
    Data getBindData(const std::string& id);

    /// One of the five slots for rank items.
    void checkHeroRank(const std::string& hero, int pos);
    void checkHeroAscend(const std::string& hero);
    void checkHeroStar(const std::string& hero);

private:
    void checkHeroes();
    void checkHeroSkills(const std::string& hero);
    void checkSoulStone(std::string_view item);
    void checkLord();
    void checkMount();
    void checkSpecialMount();
    void checkForge();
    void checkArenas();

    Data states_ = Data::map();
    std::optional<Done> login_;
    bool hasChecked_ = false;
};
