#pragma once

#include "core/player/User.h"
#include "ui/scenes/MgrBase.h"

#include <string>
#include <string_view>

/// What the player has in the bag: the record "bagItemList", which screens bind to. Currencies are no items.
class UserItemMgr : public MgrBase {
public:
    void init() override;
    void onLogin(const LoginData& login, Done done) override;

    double getItemById(std::string_view id) const { return bag()[id].number(); }
    /// None left takes the item out of the bag.
    void setItem(const std::string& id, double count);
    void addItem(const std::string& id, double count);
    /// At most those that are there. With `silent` nobody counts anew what depends on the item.
    void removeItem(const std::string& id, double count, bool silent = false);

    /// Pieces of the lord's equipment that lie in the bag, by their own ids.
    const Data& equipList() const { return equipList_; }

private:
    static Data bag() { return gUser->getModuleData("bagItemList"); }
    void write(const std::string& id, double count);

    Data equipList_ = Data::map();
};

inline constexpr Module<UserItemMgr> gItemMgr;
