#include "localserver/gifts/Sales.h"

#include "localserver/login/LoginPart.h"
#include "localserver/state/Goods.h"
#include "localserver/state/Records.h"

#include <cmath>

namespace localserver {

namespace {

/// `flashEnd` and `chestsEnd` come with the start data; `chests` are the rows bought.
Data salesOf(const Caller& caller) { return more(caller, "sales"); }

/// The flash sale and the random chests; nothing of one that isn't offered.
const LoginPart part([](Caller& caller, Data info) {
    const Data sales = salesOf(caller);
    const auto left = [&](const char* end) { return std::ceil(sales[end].number() - caller.now); };
    if (left("flashEnd") > 0) info.set("panic_buying", Data::map({{"last_time", left("flashEnd")}}));
    if (left("chestsEnd") > 0)
        info.set("rand_gift_data",
                 Data::map({{"last_time", left("chestsEnd")}, {"box_list", mapAt(sales, "chests").clone()}}));
});

}  // namespace

void noteSale(const Caller& caller, const std::string& package, const Data& row) {
    Data sales = salesOf(caller);
    const std::string type = row["type"].text();
    if (type == "flash") sales.set("flashEnd", {});
    if (type == "random") mapAt(sales, "chests").set(package, 1);
}

}  // namespace localserver
