/*
 * Tests how gLogin hands the data of one login to registered steps and modules, and holds back
 * LoginComplete until the last module is done. The probes below register themselves and write what
 * they hear into one shared record. One step and one module throw, to show that the others still
 * get their turn.
 */
#include "game/login/Login.h"

#include "base/Json.h"
#include "base/LoggedErrors.h"
#include "core/TestCore.h"
#include "core/messages/PlotEvents.h"
#include "core/player/LoginData.h"
#include "core/player/LoginStep.h"
#include "core/player/User.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;
using testing::IsSupersetOf;

namespace {

/// What the steps and modules below have heard, in order. They live in every game of the tests.
struct Heard {
    std::vector<std::string> calls;
    Done waiting;
    Scope scope;
};
// Set just while a LoginTest lives. In other tests it is null, and the probes must then do
// nothing.
Heard* heard = nullptr;

// Declared before earlierStep but heard after it: LoginOrder decides, not the place in the code.
const LoginStep aStep{LoginOrder::Guild, "test a", [](const Data& info) {
                          if (!heard) return;
                          heard->calls.push_back("guild " + info["group"]["gid"].text());
                          throw std::runtime_error("a step fails");
                      }};
const LoginStep earlierStep{LoginOrder::ActionPower, "test b", [](const Data&) {
                                if (heard) heard->calls.push_back("power");
                            }};

class SlowMgr : public ModuleBase {
public:
    void onLogin(const LoginData& login, Done done) override {
        if (!heard) return;
        heard->calls.push_back("slow " + login.sections["bagView"]["PW2"].text());
        // Kept instead of called, so the test chooses when this module is done.
        heard->waiting = std::move(done);
    }
};
class FailingMgr : public ModuleBase {
public:
    void onLogin(const LoginData&, Done) override {
        // Throws without calling done, yet the login must not wait for it.
        if (heard) throw std::runtime_error("a module fails");
    }
};
const ModuleRow<SlowMgr> slow{901, "testSlowMgr", "tests.SlowMgr", AtLogin::Yes};
const ModuleRow<FailingMgr> failing{900, "testFailingMgr", "tests.FailingMgr", AtLogin::Yes};

class LoginTest : public testing::Test {
protected:
    LoginTest() { heard = &heard_; }
    ~LoginTest() override { heard = nullptr; }

    TestCore core_;
    Heard heard_;
    LoggedErrors errors_;
};

}  // namespace

TEST_F(LoginTest, HandsOutTheBasicInfoAndWaitsForEveryModule) {
    gEvent->addTaskListener<LoginComplete>(heard_.scope,
                                           [this](const auto&) { heard_.calls.push_back("complete"); });
    const Data info =
        readJson(R"({"k": 1, "group": {"gid": 7}, "bagView": {"PW2": 3}, "user_info": {}})").data;
    bool hasEntered = false;
    gLogin->handleGetBacisInfo(info, 1234, [&](const auto&) { hasEntered = true; });

    EXPECT_THAT(heard_.calls, ElementsAre("power", "guild 7", "slow 3"));
    EXPECT_THAT(errors_.take(),
                IsSupersetOf({"login step test a: a step fails", "login of testFailingMgr: a module fails"}));
    // The group goes to its step and is left out of actorInfo, while the basic info keeps it.
    EXPECT_FALSE(gUser->getModuleData("actorInfo").has("group"));
    EXPECT_EQ(gUser->getModuleData("actorInfo")["k"], Data(1));
    EXPECT_EQ(gLogin->getLowLevelBasicInfo()["group"]["gid"], Data(7));
    EXPECT_EQ(gLogin->getLowLevelBasicInfo()["time"], Data(1234));
    core_.enter(SceneId::LoginScene);  // modules that wait for a server give up in this frame
    // Drops the errors of the modules that gave up, so the last check sees just its own.
    errors_.take();
    EXPECT_FALSE(hasEntered);

    heard_.waiting();
    EXPECT_EQ(heard_.calls.back(), "complete");
    EXPECT_TRUE(hasEntered);

    // A second call of the same done is reported, with the module's name.
    heard_.waiting();
    EXPECT_THAT(errors_.take(), ElementsAre("模块重复回调onEnd, testSlowMgr"));
}
