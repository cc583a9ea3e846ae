/*
 * Asks the battle's music manager for sounds and steps its frames by hand, then reads from the
 * recording which files have started. A request starts nothing by itself: what may sound is
 * decided in update, by the file's duration, the number of sounds in a window, the volumes and the
 * switches. The tests therefore work in pairs of a request and a call of frames, and count time in
 * frames of 33 ms.
 */
#include "game/stage/BattleMusicMgr.h"

#include "core/SystemSetting.h"
#include "engine/Resources.h"
#include "game/TestGame.h"
#include "game/hero/HeroTable.h"
#include "game/stage/settings/BattleSetMgr.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace {

using testing::ElementsAre;
using testing::EndsWith;
using testing::IsEmpty;

class BattleMusicMgrTest : public testing::Test {
protected:
    BattleMusicMgrTest() { music.init({"MH1"}); }

    /// The files that start in so many frames.
    std::vector<std::string> frames(int count = 1) {
        // What was played earlier is skipped, so a call returns just the files that started during
        // its own frames, in their order and without their folders.
        const std::size_t before = game.sound.played.size();
        while (count-- > 0) music.update(0.033);
        std::vector<std::string> files;
        for (std::size_t i = before; i < game.sound.played.size(); ++i)
            files.push_back(game.sound.played[i].path.substr(game.sound.played[i].path.rfind('/') + 1));
        return files;
    }
    bool strike() {
        return music.playEffectLimited(BattleSound::atk, "soldier_1_atk.mp3", {.soldierType = 1});
    }
    void cast() { music.playEffectLimited(BattleSound::ultimate, "MH1_3_prepare.mp3", {.type = 3}); }
    const RecordingSound::Played& last() const { return game.sound.played.back(); }

    TestGame game;
    BattleMusicMgr& music = *gBattleMusicMgr;
};

TEST_F(BattleMusicMgrTest, AFileStartsAgainOnlyAfterItsDurationAndSomeFilesWait) {
    std::vector<int> strikes, heroStrikes;
    // Both sounds are asked for in every frame, so the frames in which they start show the
    // manager's limits and not the rhythm of the requests.
    for (int frame = 1; frame <= 12; ++frame) {
        strike();
        music.playEffectLimited(BattleSound::hero_atk, "MH14_atk.mp3");
        for (const std::string& file : frames())
            (file == "MH14_atk.mp3" ? heroStrikes : strikes).push_back(frame);
    }
    // The strike is held back for five frames at a time. The hero's file waits first: nine frames
    // make 297 ms and fall short of 300, so it starts ten frames after the first request, in frame
    // 11.
    EXPECT_THAT(strikes, ElementsAre(1, 6, 11));
    EXPECT_THAT(heroStrikes, ElementsAre(11)) << "300 ms are ten frames";
}

TEST_F(BattleMusicMgrTest, AWindowAdmitsOnlySoManySoundsAndLosesTheRest) {
    // The fallen man and the first strike fill the window. The skill is lost and not put off, or
    // it would turn up in one of the later frames.
    music.maxEffectInSecond = 2;
    music.playEffectLimited(BattleSound::dead, "die_man_2.mp3");
    strike();
    strike();  // merged, so not counted
    cast();
    EXPECT_THAT(frames(6), ElementsAre("die_man_2.mp3", "soldier_1_atk.mp3"));
    // Still within the window, in its seventh frame, and so lost as well. The next request comes
    // after it and is heard.
    cast();
    EXPECT_THAT(frames(), IsEmpty()) << "the window closes with the seventh frame";
    cast();
    EXPECT_THAT(frames(), ElementsAre("MH1_3_prepare.mp3"));
}

TEST_F(BattleMusicMgrTest, SoldiersAreQuieterWhileASkillSounds) {
    // Half of 80 percent gives the 0.4 expected below. While a skill sounds, a soldier has a
    // quarter of that, 0.1.
    gSystemSetting->set(setting::EffectVol, 50);
    music.settings.soldierVolume = 80;
    strike();
    cast();
    // The skill starts first although the strike was asked for first; its priority of 100 is
    // checked below.
    EXPECT_THAT(frames(), ElementsAre("MH1_3_prepare.mp3", "soldier_1_atk.mp3"));
    EXPECT_FLOAT_EQ(last().volume, 0.4f) << "it starts together with the skill";
    EXPECT_EQ(game.sound.played.end()[-2].priority, 100);

    // With the frame before and the one after, this makes 22 frames or 726 ms, still inside the
    // skill's second. The ten frames below bring it to more than 1050 ms.
    frames(20);
    strike();
    frames();
    EXPECT_FLOAT_EQ(last().volume, 0.1f);

    frames(10);  // the skill's second is over
    strike();
    frames();
    EXPECT_FLOAT_EQ(last().volume, 0.4f);
}

TEST_F(BattleMusicMgrTest, EachSwitchSilencesItsOwnSounds) {
    BattleSoundSettings& settings = music.settings;
    // Sums up a round of five requests in one letter per file heard, the one after its last
    // underscore. The 20 frames let the files of one round end before the next asks for them
    // again. The sound that does not exist would leave an "s".
    const auto heard = [&] {
        strike();
        cast();
        music.playEffectLimited(BattleSound::ultimate2, "MH1_3_hit.mp3");
        music.playEffectLimited(BattleSound::move, "soldier_3_move.mp3", {.soldierType = 3});
        music.playEffectLimited(BattleSound::atk, "no_such_sound.mp3");
        std::string marks;
        for (const std::string& file : frames(20)) marks += file.substr(file.rfind('_') + 1, 1);
        return marks;  // prepare, hit, atk, move
    };
    EXPECT_EQ(heard(), "pham");
    EXPECT_FALSE(settings.musicDuration.contains("no_such_sound.mp3"));

    // Some switches change nothing here: no archer is among the soldiers, and the skill is of type
    // 3, not 1. They stand in the list to show that they leave the others alone.
    const std::pair<bool*, const char*> cases[] = {
        {&settings.canPlayAtkEffect, "phm"},     {&settings.canPlayCavalrymanEffect, "pha"},
        {&settings.canPlayBowmanEffect, "pham"}, {&settings.canPlayUltimateEffect, "ham"},
        {&settings.canPlaySkill1Effect, "pham"}, {&settings.playList["MH1_3_hit.mp3"], "pam"}};
    // Taking the address above creates the entry if it was not there, and a new one is false.
    // Without this line the hit would be missing from the other cases.
    settings.playList["MH1_3_hit.mp3"] = true;
    for (const auto& [isOn, expected] : cases) {
        *isOn = false;
        EXPECT_EQ(heard(), expected);
        *isOn = true;
    }
    // Five attackers silence the steps of the soldiers, four let them sound again.
    music.setAttackingNum(5);
    EXPECT_EQ(heard(), "pha");
    music.setAttackingNum(4);
    gBattleSetMgr->set(BattleSwitch::canPlayHeroEffect, false);
    EXPECT_EQ(heard(), "ham") << "a sound without a skill type passes";
    gBattleSetMgr->set(BattleSwitch::canPlaySoldierEffect, false);
    EXPECT_EQ(heard(), "h");
}

TEST_F(BattleMusicMgrTest, EverySoldierAndHeroHasSoundsAndABattleReadsOnlyItsOwnAhead) {
    // Gathers the names by the same pattern for all soldiers and heroes, so a new hero in the
    // table without his sounds fails here.
    std::vector<std::string> files;
    for (const char* type : {"1", "2", "3", "4", "5"})
        for (const char* deed : {"move", "atk", "atk2", "atked"})
            files.push_back(text::of("music/soldier/soldier_", type, "_", deed, ".mp3"));
    for (const auto& [id, row] : heroes)
        for (const char* deed : {"atk", "3_prepare"})
            files.push_back(text::of("music/hero/", row.model, "_", deed, ".mp3"));
    for (const std::string& file : files)
        EXPECT_TRUE(engine().resources().has(file)) << file << ": run tools/make-sounds.py battle";

    EXPECT_THAT(game.sound.preloaded, testing::Contains(EndsWith("/die_horse_2.mp3")));
    EXPECT_THAT(game.sound.preloaded, testing::Contains(EndsWith("/MH1_3_hit.mp3")));
    // The fixture began the battle with "MH1" alone, so another hero's files must not be read
    // ahead.
    EXPECT_THAT(game.sound.preloaded, testing::Not(testing::Contains(EndsWith("/MH12_atk.mp3"))));
}

}  // namespace
