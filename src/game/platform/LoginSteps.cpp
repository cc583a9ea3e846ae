/*
 * Tells the tracking side who has logged in, and on the Google Play channel asks the store for its
 * inventory, both as steps that the login runs.
 */
#include "core/Channel.h"
#include "core/messages/Questions.h"
#include "core/player/LoginStep.h"
#include "game/platform/Platform.h"
#include "game/platform/PlatformMessages.h"

// What the services beside the game hear of a login.

namespace {

const LoginStep account{LoginOrder::Tracking, "account", [](const Data& info) {
                            const Data lord = info["lord"];
                            // The level and the world are sent as plain ints. MotionTracking.cpp
                            // passes the level on to the services.
                            tell(SetAccount{.uid = lord["uid"].text(),
                                            .name = lord["name"].text(),
                                            .level = static_cast<int>(lord["lv"].whole()),
                                            .world = static_cast<int>(info["w"].whole())});
                        }};

const LoginStep purchases{LoginOrder::Purchases, "unfinishedPurchases", [](const Data&) {
                              if (isChannel(ChannelType::PLATFORM_ZintGooglePlay))
                                  gPlatform->queryInventoryAsync();
                          }};

}  // namespace
