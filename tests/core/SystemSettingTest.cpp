/*
 * Checks how settings are loaded from the stored record, told to listeners and written back. The
 * fixture puts a record in the store and builds a new SystemSetting on it, so a second load acts
 * like a restart on the same device.
 */
#include "core/SystemSetting.h"

#include "core/TestCore.h"
#include "engine/device/LocalStore.h"

#include <gtest/gtest.h>

namespace {

class SystemSettingTest : public testing::Test {
protected:
    // Without an argument the store stays as it is, and the new object reads what the previous one
    // left there.
    void load(const char* stored = nullptr) {
        if (stored) core.store.set("system_setting", stored);
        settings.emplace();
        settings->init();
    }
    std::string stored() { return core.store.text("system_setting").value_or(""); }

    // Declared first and so destroyed last, after the settings and the scope that use it.
    TestCore core;
    std::optional<SystemSetting> settings;
    Scope scope;
};

}  // namespace

TEST_F(SystemSettingTest, StoredValuesCountUnlessTheyAreOfAnotherKind) {
    load(
        R"({"bgMusic": false, "bgMusicVol": 0, "EffectVol": [], "battleShowHeroHp": "x", "lastLoginType": 0})");
    EXPECT_FALSE(settings->get(setting::bgMusic));
    // A 0 is a number and counts, whereas the list for EffectVol and the text for battleShowHeroHp
    // give way to the defaults.
    EXPECT_EQ(settings->get(setting::bgMusicVol), 0);
    EXPECT_EQ(settings->get(setting::EffectVol), 100);
    EXPECT_TRUE(settings->get(setting::battleShowHeroHp));
    EXPECT_EQ(settings->get(setting::lastLoginType), 0);
    load("no JSON");
    EXPECT_TRUE(settings->get(setting::bgMusic));
    EXPECT_EQ(settings->get(setting::lastLoginType), std::nullopt);
    EXPECT_EQ(settings->get(setting::langVersion), "en");
}

TEST_F(SystemSettingTest, VolumesFollowTheirSwitches) {
    load();
    std::vector<float> heard;
    settings->bind<int>(setting::bgMusicVol, scope,
                        [&](int) { heard.push_back(settings->getBgMusicRealVol()); });
    settings->bind<bool>(setting::bgMusic, scope,
                         [&](bool) { heard.push_back(settings->getBgMusicRealVol()); });
    settings->set(setting::bgMusicVol, 37);
    settings->set(setting::bgMusic, false);
    settings->set(setting::bgMusic, true);
    settings->set(setting::bgMusicVol, 900);
    // Each bind calls its listener at once, which accounts for the first two values. Switching the
    // music off gives 0 but keeps the volume of 37 for later, and 900 is cut to the full volume.
    EXPECT_EQ(heard, (std::vector<float>{1, 1, 0.37f, 0, 0.37f, 1}));
}

TEST_F(SystemSettingTest, EarlierSettingsComeBack) {
    load(R"({"bgMusicVol": 40})");
    // A copy of its own, which the later calls of set can't change.
    const Data earlier = settings->getSetting().clone();
    settings->updateSetting(earlier);
    EXPECT_EQ(stored(), R"({"bgMusicVol": 40})");

    int volume = 0;
    bool skills = false;
    settings->bind<int>(setting::bgMusicVol, scope, [&](int now) { volume = now; });
    settings->bind<bool>(setting::battleLordSkillAni, scope, [&](bool now) { skills = now; });
    settings->set(setting::bgMusicVol, 90);
    settings->set(setting::battleLordSkillAni, true);
    // The earlier record says nothing about battleLordSkillAni, so that falls back to its default,
    // and both listeners hear of the change.
    settings->updateSetting(earlier);
    EXPECT_EQ(volume, 40);
    EXPECT_FALSE(skills);
    load();
    EXPECT_EQ(settings->get(setting::bgMusicVol), 40);
}

TEST_F(SystemSettingTest, TheTokenMovesOutOfAnOldRecord) {
    load(R"({"third_token": "secret"})");
    EXPECT_EQ(settings->getBindThird_Token(), "secret");
    // Reading the token still works, but the record under system_setting no longer contains it.
    EXPECT_EQ(stored().find("secret"), std::string::npos);
}
