/*
 * Declares the request for the goods on sale with the pair that sends it and takes its reply. The
 * request type names its own action and reads its own answer.
 */
#pragma once

#include "game/shop/payment/PaymentRecords.h"
#include "net/http/HCommandBase.h"
#include "net/http/HttpProxyBase.h"

struct Payment_View_Data {
    static constexpr HttpProxyCode action{"Payment_View_Data"};
    using Answer = PaymentOffers;
    static Answer read(const Data& info) { return readPaymentOffers(info); }
};

/// Passes on what is for sale; nothing of it is kept.
class HPaymentCommand : public HCommandBase {
public:
    void handleMsg(const Reply<Payment_View_Data>& reply);
};

class HPaymentProxy : public HttpProxyBase<HPaymentCommand> {
public:
    // Also starts obeying RequestPaymentViewData, for as long as the command's scope lasts.
    explicit HPaymentProxy(HPaymentCommand& command);
    void requestPaymentViewData(bool isWaitedFor = true) const;
};
