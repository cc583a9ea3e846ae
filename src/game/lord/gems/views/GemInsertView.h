#pragma once

#include "engine/nodes/Node.h"

#include <string>

class GemEquipList;
class GemStrip;
class Layout;
struct EquipPiece;
struct GemChange;

/// The inlay tab: the lord's pieces, the sockets of the selected one, and the gems in the bag.
class GemInsertView : public Node {
public:
    GemInsertView();

private:
    void refresh();
    void showPiece(const EquipPiece& piece);
    void showSocket(const EquipPiece& piece, int socket, const std::string& gem);
    void insert(const std::string& gem);
    void takeOut(const GemChange& change);
    void playLight();

    Layout& page_;
    GemEquipList* list_;
    GemStrip* strip_;
};
