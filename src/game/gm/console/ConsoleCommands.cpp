/*
 * Looks the first word of a typed line up in one table, checks what its row needs and calls the
 * function of the row with the second word. The rows hold plain function pointers, so they carry
 * no state and reach the game through its global managers. Templates make the functions for rows
 * that differ only in the tool they open or in the request they send. An unknown word, a missing
 * login or a missing id ends in a log line, and nothing is run.
 */
#include "game/gm/console/ConsoleCommands.h"

#include "base/Log.h"
#include "base/Text.h"
#include "core/DeveloperFiles.h"
#include "core/MyApp.h"
#include "core/language/LangManager.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "game/arena/ArenaMgr.h"
#include "game/arena/boss/WorldBossMessages.h"
#include "game/camelot/CamelotMessages.h"
#include "game/campaign/tower/DungeonTowerMgr.h"
#include "game/gm/BattleDebugMessages.h"
#include "game/gm/GmMessages.h"
#include "game/gm/GmMgr.h"
#include "game/gm/OpenTool.h"
#include "game/gm/panel/GmGate.h"
#include "game/guide/GuideMgr.h"
#include "game/task/TaskMgr.h"
#include "net/http/GameNetwork.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/Widgets.h"
#include "ui/sound/MusicManager.h"

#include <malloc.h>
#include <algorithm>

namespace {

enum class Needs { Nothing, Login, Id };  ///< an id comes after the word, and needs the login too

using Run = void (*)(const std::string& id);

// One row of the table. `run` is a function pointer, so a lambda given for it can't capture
// anything; what it needs must come from globals or from the id.
struct Command {
    const char* word;
    Needs needs;
    Run run;
};

// Makes one function for each message type, so that a row can name its tool without a lambda. The
// argument is ignored.
template <class Tool>
void open(const std::string&) {
    openTool(Tool{});
}

// --- Requests of their own, whose answer is shown as it comes

template <const char* name, bool hasType>
struct DeveloperRequest {
    static constexpr auto action = name;
    std::string id;
    Data fields() const {
        // "MQ" anywhere in the id makes the type 1, any other id makes it 2: "MQ12" gives 1, "B7"
        // gives 2. Without `hasType` the field is still there, with an empty value.
        const bool isMain = id.find("MQ") != id.npos;
        return Data::map({{"id", id}, {"type", hasType ? Data(isMain ? 1 : 2) : Data()}});
    }
    using Answer = Data;
};

template <const char* name, bool hasType>
void request(const std::string& id) {
    // Bound to the scope of `gGmMgr`, since the console view has already removed itself when its
    // line is run.
    gNetwork->request(gGmMgr->scope(), DeveloperRequest<name, hasType>{id},
                      [](const auto& reply) { showMsg(_T(reply.msg), toolLevel); });
}

// Named arrays, because a string literal can't be a template argument.
constexpr char acceptTask[] = "TaskAction.acceptTask", fulfilTask[] = "TaskAction.test",
               clearStage[] = "AttackAction.testPK";

// --- The rest

void showArtText(const std::string&) {
    constexpr int aboveAll = 999999;
    auto text = importClass(ArtText{"领主"});
    text->setPosition(engine().screen().at(anchor::centre));
    gSceneMgr->addTopView(std::move(text), aboveAll);
}

/// The towns in which players walk about are closed.
void tellClosed(const std::string&) {
    gSceneMgr->gotoKingGiftInOtherScene([] {});
}

void logPictures(const std::string&) {
    // The size is divided as a whole number, so a picture below 1024 bytes is logged with 0 KB.
    for (const Pictures::Entry& picture : engine().pictures().describe())
        log::info(picture.name, ": ", picture.width, " x ", picture.height, ", ", picture.bytes / 1024, " KB",
                  picture.used ? "" : ", unused");
}

void logHeap(const std::string&) {
    // Adds the bytes in use from the ordinary heap to those of blocks that were mapped on their
    // own, as large ones are. The division rounds down: 1.9 MB is logged as 1.
    const auto heap = mallinfo2();
    log::info("heap: ", (heap.uordblks + heap.hblkhd) / (1024 * 1024), " MB");
}

// The words are compared exactly, with upper and lower case apart, and the first match wins. A
// second row with the same word would not be reached.
const Command commands[] = {
    {"GM", Needs::Login, [](const auto&) { openGmPanel(); }},
    {"SERVER", Needs::Nothing, open<GmEntry>},
    {"战斗", Needs::Nothing, open<BattleTestConsole>},
    {"测试艺术字", Needs::Nothing, showArtText},

    {"领取任务", Needs::Id, request<acceptTask, true>},
    {"跳过任务", Needs::Id, request<fulfilTask, true>},
    {"副本", Needs::Id, request<clearStage, false>},
    {"接任务", Needs::Id, [](const auto& id) { gTaskMgr->requests.acceptTaskRequest(id); }},
    {"领取奖励", Needs::Id, [](const auto& id) { gTaskMgr->requests.getTaskRewardRequest(id); }},

    {"主城", Needs::Login, [](const auto&) { gSceneMgr->enterMainCity(); }},
    {"迷你卡美洛", Needs::Nothing, tellClosed},
    {"卡美洛", Needs::Nothing, tellClosed},
    {"拔剑", Needs::Nothing, [](const auto&) { tell(DoLordTakeSword{}); }},
    {"地下城", Needs::Login, [](const auto&) { gDungeonTowerMgr->openDungeonEntryView(); }},
    {"竞技场", Needs::Login, [](const auto&) { gArenaMgr->openArenaView(); }},
    {"世界Boss", Needs::Login, [](const auto&) { gGmMgr->openView(BossSelect{}); }},
    {"跳到引导", Needs::Id, [](const auto& step) { gGuideMgr->gotoStep(step); }},

    {"关闭音乐", Needs::Nothing,
     [](const auto&) {
         gMusic->allowMusic(false);
         gMusic->stopMusic();
     }},
    {"开启音乐", Needs::Nothing, [](const auto&) { gMusic->allowMusic(true); }},
    {"关闭音效", Needs::Nothing, [](const auto&) { gMusic->allowEffects(false); }},
    {"开启音效", Needs::Nothing, [](const auto&) { gMusic->allowEffects(true); }},

    {"纹理个数", Needs::Nothing, logPictures},
    {"mem", Needs::Nothing, logHeap},
    {"消息信息", Needs::Nothing, [](const auto&) { gEvent->getEventInfo(); }},
    {"resinfo", Needs::Nothing, [](const auto&) { saveTableDataToJsonFile("usedInfo.py", usedFiles()); }},
    {"folderinfo", Needs::Nothing, [](const auto&) { printFolderLog(); }},
    {"重启", Needs::Nothing, [](const auto&) { gApp->restart(); }},
};

}  // namespace

void onCmd(const std::string& line) {
    // Words after the second are ignored. `front()` needs at least one word; the console view
    // passes no empty line.
    const std::vector<std::string> words = text::split(line, ' ');
    const auto* command = std::ranges::find(commands, words.front(), &Command::word);
    if (command == std::end(commands)) return log::info("无法识别的命令 ", words.front());
    // An id implies a login, so this check covers both needs and comes first: with neither at
    // hand, the log speaks of the login.
    if (command->needs != Needs::Nothing && !gUser->getModuleData("actorInfo"))
        return log::info(command->word, " needs a login");
    if (command->needs == Needs::Id && words.size() < 2) return log::info(command->word, " needs an id");
    // A second word is handed on even to a command that needs no id, and the functions of those
    // rows ignore it.
    command->run(words.size() < 2 ? "" : words[1]);
}
