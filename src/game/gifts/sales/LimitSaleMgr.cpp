/*
 * Asks the server about the flash sale and picks the one package it sells. A granted reply updates
 * the base's state before the caller hears the end.
 */
#include "game/gifts/sales/LimitSaleMgr.h"

#include "game/gifts/sales/SaleActions.h"
#include "net/http/GrantedRequest.h"

#include <algorithm>

namespace {

const ModuleRow<LimitSaleMgr> row{40, "LimitSaleMgr", "app.Mgr.LimitSaleMgr"};

}  // namespace

void LimitSaleMgr::getDataHandle(Scoped<std::optional<double>> arrived) {
    gNetwork->request(scope(), ViewSales{}, [this, arrived](const Reply<ViewSales>& reply) {
        // A refused request says nothing about the sale, so it mustn't close it.
        if (isGranted(reply)) noteEnd(reply.answer.flashSaleEnd);
        arrived(reply.answer.flashSaleEnd);
    });
}

std::optional<SalePackage> LimitSaleMgr::getItemData() const {
    const std::vector<SalePackage> all = packages();
    // Keys are compared as numbers, so "9" comes before "10". A key that isn't a number counts as
    // 0.
    const auto first = std::ranges::min_element(
        all, {}, [](const SalePackage& package) { return text::toNumber(package.key).value_or(0); });
    return first == all.end() ? std::nullopt : std::optional(*first);
}

void LimitSaleMgr::onBought(const SalePackage&) {
    // Cleared before the refresh, so that bolCanBuy is already false for a button that asks.
    canBuy_ = false;
    refreshButtons();
}
