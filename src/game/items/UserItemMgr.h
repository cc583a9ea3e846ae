#pragma once

#include "base/Signal.h"
#include "core/player/User.h"
#include "ui/scenes/MgrBase.h"

#include <functional>
#include <map>
#include <string>
#include <string_view>

struct ItemTarget;

/// What the player has in the bag: the record "bagItemList", which screens bind to. Currencies are no items.
class UserItemMgr : public MgrBase {
public:
    void init() override;
    void onLogin(const LoginData& login, Done done) override;

    /// Counts by item, to read and to bind to. Only this manager writes them.
    static Data bag() { return gUser->getModuleData("bagItemList"); }
    /// Calls `changed` after every change of an item's count.
    static void follow(const Scope& owner, std::string item, std::function<void()> changed);
    /// The same after every change of an item or a currency.
    static void followAll(const Scope& owner, const std::function<void()>& changed);
    double getItemById(std::string_view id) const { return bag()[id].number(); }
    /// None left takes the item out of the bag.
    void setItem(const std::string& id, double count);
    void addItem(const std::string& id, double count);
    /// At most those that are there. With `silent` nobody counts anew what depends on the item.
    void removeItem(const std::string& id, double count, bool silent = false);
    /// Of a currency, or less of it, where the answer doesn't tell the new amount.
    static void addMoney(const std::string& code, double amount);

    /// Pieces of the lord's equipment that lie in the bag, by their own ids.
    const Data& equipList() const { return equipList_; }

    /// Sells counts by item for gold. Nothing is sent when one of them is short, and a refusal shows nothing.
    void sellItems(const std::map<std::string, int>& counts);

    // --- Using items; see `ItemUse.cpp`
    /// Does what the item's type does: a request, a screen or an order to another feature. Nothing happens
    /// when the bag holds fewer.
    void useItem(const std::string& id, int count);
    /// The same without a look into the bag.
    void useItem_(const std::string& id, int count);
    /// Opens the dialog that uses so many, and that buys those which are lacking if they have a price.
    void useAllItems(const std::string& id, int count);
    void useAllItems(const std::string& id, int count, const ItemTarget& target);

    /// For the open bag: the lord's screen is about to open, where equipment is put on.
    Signal<> equipmentWanted;

private:
    void write(const std::string& id, double count);

    Data equipList_ = Data::map();
};

inline constexpr Module<UserItemMgr> gItemMgr;
