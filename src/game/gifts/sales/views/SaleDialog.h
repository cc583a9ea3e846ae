#pragma once

#include "game/gifts/sales/SaleMgr.h"
#include "game/shop/stores/views/GoodsClock.h"
#include "ui/dialogs/QVPanelBase.h"

class Layout;

/// The windows of both sales: a picture, and beside it the offer of one package. The offer is hidden until
/// the server has told what is on sale.
class SaleDialog : public QVPanelBase {
protected:
    SaleDialog(SaleMgr& sale, const char* layout);

    void createBase() override;
    virtual void load() = 0;
    virtual void onBought() = 0;

    Layout& page() const { return *page_; }
    void showOffer(const SalePackage& package);
    /// Starts the count-down to the end of the sale, on the server's clock. Then it is loaded again.
    void showEnd(double end);

private:
    void showItems(const PaymentRow& package);

    SaleMgr& sale_;
    const char* layout_;
    Layout* page_ = nullptr;
    SalePackage shown_;
    GoodsClock clock_;
};
