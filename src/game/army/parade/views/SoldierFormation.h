#pragma once

#include "engine/nodes/Node.h"
#include "game/army/parade/Parade.h"

#include <optional>

/// The parade ground: the soldiers who stand by, in squares, and the heroes of the first formation.
class SoldierFormation : public Node {
public:
    SoldierFormation();

    /// Follows the present stock.
    void createSoldiers();
    void showSoldiers(const std::map<std::string, SoldierDataStruct>& stock);
    /// Builds the row of heroes if there is none yet, or anew with `force`. They come when their formation is
    /// known.
    void createHeros(bool force = false);

    /// The heroes of the row with their kinds; empty until the row is filled.
    const std::vector<parade::Leader>& getLoginHeroList() const { return leaders_; }
    std::optional<int> getHeroIndex(const std::string& hero) const;
    /// Null for an index without a hero, and for a hero who has marched off.
    Node* getHeros(std::optional<int> index) const;
    /// Null for a square that is not there.
    Node* getSoldiers(int line, int column) const;

    static std::unique_ptr<Node> createHeroModel(const std::string& hero);

private:
    void addSquare(int number, const parade::Square& square);
    void fillHeroRow(const FormationStore& store);

    std::vector<parade::Square> shown_;
    Node& squares_;
    Weak<Node> heroRow_;
    std::vector<parade::Leader> leaders_;
};
