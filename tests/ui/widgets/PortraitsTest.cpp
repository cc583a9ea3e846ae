/*
 * Checks how portraits get their pictures from a picture server, with a local server in its place
 * and a temporary folder for what has been fetched. A test serves some bytes under a name, shows
 * the picture and reads how wide the sprite has become; 0 means that the placeholder stayed.
 * Counting the server's requests tells whether a picture came from the folder or over the network.
 */
#include "ui/widgets/Portraits.h"

#include "base/Files.h"
#include "base/TemporaryFolder.h"
#include "core/Edition.h"
#include "engine/TestEngine.h"
#include "engine/drawing/Image.h"
#include "engine/drawing/ImageFile.h"
#include "engine/nodes/Sprite.h"
#include "localserver/TestServer.h"

#include <gtest/gtest.h>

#include <chrono>
#include <filesystem>

namespace {

// The side comes back as the sprite's width, which shows that this very picture arrived.
std::string png(int side) { return writePng(Image(side, side)); }

class PortraitsTest : public testing::Test {
protected:
    PortraitsTest() {
        services_.make<Edition>(Edition{.pictureServer = server_.address()});
        services_.make<RemotePictures>(test_.network, folder_.path());
        server_.serve("lord.png", png(40));
    }

    /// Shows a picture and says how wide it has become.
    float widthOf(const std::string& picture) {
        Node& holder = test_.scene().make<Node>();
        float width = 0;
        holder.add(newSpriteFromServer(picture, [&](Sprite& sprite) { width = sprite.size().width; }));
        // Ten rounds of network and frame give a picture time to arrive; the function is not
        // called for one that does not come, and width stays 0.
        for (int frame = 0; frame < 10; ++frame) {
            server_.settle(test_.network);
            test_.frame();
        }
        // Taken away before width goes out of scope, because the function given to the sprite
        // writes to it.
        holder.remove();
        return width;
    }

    TestEngine test_;
    TemporaryFolder folder_;
    // The order of these members matters: the server needs the engine's clock, and the services,
    // declared last, go before the network and the folder they use.
    TestServer server_{test_.clock};
    Services services_;
};

}  // namespace

TEST_F(PortraitsTest, APictureOfThePictureServerIsFetchedOnce) {
    EXPECT_EQ(widthOf(server_.address() + "lord.png"), 40);
    EXPECT_EQ(widthOf(server_.address() + "lord.png"), 40);
    EXPECT_EQ(server_.received("lord.png").size(), 1u);
}

TEST_F(PortraitsTest, APictureThatCameOrLiesBrokenIsFetchedAnew) {
    server_.serve("late.png", "not a picture");
    // The broken answer must not be kept, or the good picture served next would not be seen.
    EXPECT_EQ(widthOf(server_.address() + "late.png"), 0);
    server_.serve("late.png", png(40));
    EXPECT_EQ(widthOf(server_.address() + "late.png"), 40);

    // Spoils whatever is kept in the folder, so that the next showing has to fetch again.
    for (const auto& kept : std::filesystem::directory_iterator(folder_.path()))
        files::write(kept.path(), "not a picture");
    EXPECT_EQ(widthOf(server_.address() + "late.png"), 40);
    EXPECT_EQ(widthOf(server_.address() + "late.png"), 40);
    // One request for the broken answer, one for the good picture and one after the folder was
    // spoiled. The last showing is met from the folder.
    EXPECT_EQ(server_.received("late.png").size(), 3u);
}

TEST_F(PortraitsTest, WhatLiesElsewhereIsTooLargeOrNoPictureLeavesThePlaceholder) {
    // 2 << 20 makes 2,097,152 letters.
    server_.serve("large", std::string(2 << 20, 'x'));
    server_.serve("text", "not a picture");
    for (const std::string name : {"large", "text", "missing"})
        EXPECT_EQ(widthOf(server_.address() + name), 0) << name;
    // An address outside the picture server, and below it a path that climbs out of its folder,
    // both leave the placeholder.
    EXPECT_EQ(widthOf("http://localhost:1/lord.png"), 0);
    EXPECT_EQ(widthOf("../../lord.png"), 0);
}

TEST_F(PortraitsTest, ALordHasAHeadWhateverHisRecordSays) {
    // A usual head, an empty one and one that looks like a path must all end in a picture of 80 by
    // 80.
    for (const std::string head : {"1001", "", "../../x"}) {
        const auto portrait = newHeroImg("", head);
        EXPECT_EQ(portrait->size(), (Size{80, 80})) << head;
        EXPECT_TRUE(portrait->picture()) << head;
    }
}
