#pragma once

/// Opens the window of the diamond factory.
struct DiamondFactoryWindow {
    enum Tab { composition = 1, gift = 2 };
    Tab tabIndex = composition;
};

/// Opens the dialog that sends gifts to friends.
struct DiamondSendGift {};
