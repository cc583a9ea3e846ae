#pragma once

#include "engine/nodes/Node.h"

#include <memory>
#include <string>

class QVAtlasNum;
class Sprite;

/// A number in pictures, one for each digit: `createVipNumber(12, "vip_big_", 17)`. Its position is the
/// middle of its first digit.
std::unique_ptr<Node> createVipNumber(int number, const std::string& family, float apart);

/// The VIP level on a badge, 40 x 40.
class VipLevel : public Node {
public:
    explicit VipLevel(int vip);
    void setVip(int vip);

private:
    Node* digits_ = nullptr;
};

/// A glittering sign with the VIP level beside it, for names in chats and battles. Grey while VIP is
/// inactive.
class VipSign : public Node {
public:
    VipSign(int vip, bool active, Size sign = {24, 24});
    void setVip(int vip);
    void setGray(bool grey);

private:
    Size sign_;
    Sprite* light_;
    QVAtlasNum* number_;
};
