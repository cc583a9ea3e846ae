#pragma once

#include "game/guide/GuidedPlayer.h"

#include <functional>
#include <string>
#include <vector>

/// A beginner on his way through the whole game. He has what the game gives him, and does all by taps; only
/// time may jump.
class Journey {
public:
    explicit Journey(TestGame& game) : game_(game), guide_(game) {}

    struct Step {
        const char* name;
        void (Journey::*take)();
        const char* request;  ///< which the step makes of the server
    };
    static const std::vector<Step> steps;

    /// For trials: what happens after each tap.
    std::function<void()> afterTap;

    /// The way from the login screen into the city.
    void comeBack();

    /// What follows the steps, up to the last task that the game sets him.
    void finishMainTasks();

private:
    void followStoryAndTutorial();
    void raiseTheCastle();
    void dressTheLord();
    void growTheCity();
    void research();
    void raiseTheLumberCamp();
    void summonAndPromote();
    void winAStage();
    void trainSoldiers();
    void strengthenEquipment();
    void joinAGuildAndHelp();
    void chat();
    void gatherAndHunt();
    void readTheReports();
    void topUp();
    void buy();
    void fightInTheArena();
    void takeRewards();
    void winStages(const std::string& task, const std::string& chapter,
                   std::initializer_list<const char*> stages);

    // --- Tasks of the panel beside the main screen
    void accept(const std::string& task);
    void handIn(const std::string& task);
    void talk(const std::string& task);

    // --- The city
    void lookAt(int slot);
    void enter(int slot, const std::string& button);
    void raise(int slot);
    void build(int slot, const std::string& name);

    void openShop();
    /// Taps, and waits until what opens has come to rest.
    void tap(const std::string& part);
    /// Beside a dialog, which closes it.
    void tapBeside();
    void waitFor(const std::string& part);
    /// Long enough for every work that the journey begins.
    void waitAnHour();
    /// Lets rewards fly, and closes what celebrates a new level.
    void readNews();
    /// Whether nothing covers it.
    bool isFree(const std::string& part);

    TestGame& game_;
    GuidedPlayer guide_;
    int pictures_ = 1000;  ///< so that they sort by name
};
