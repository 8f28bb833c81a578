#include "engine/Engine.h"
#include "engine/Loop.h"
#include "engine/actions/Action.h"
#include "engine/scene/SceneFile.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;

TEST(SceneFile, SequencesAreKnownByTheListAndGoOnWithoutReaderAndRoot) {
    Engine engine;
    sceneFiles().addStandIns("\"complete/end_coin\" 300x200 \"start\"=1.5 \"loop\"=0.8\n\"Effect/*\" 50x50",
                             "test.txt");
    const Ref<Scene> scene = make<Scene>();
    loop().show(scene);

    Ref<Node> root;
    {
        SceneReader reader("complete/end_coin.scene");
        root = reader.node();
        ASSERT_TRUE(root);
        scene->add(root);
        EXPECT_FLOAT_EQ(reader.length("start"), 1.5f);
        EXPECT_EQ(reader.length("none"), 0);
        reader.play("start");
    }
    EXPECT_EQ(root->size(), (Size{300, 200}));
    // The sequence acts on the child, so stopping the root's own actions doesn't end it.
    root->stopActions();
    const Ref<Node> shape = root->children().front();
    // 1.5 seconds are 90 frames: it still runs after 80 and is over after 100.
    for (int i = 0; i < 80; ++i) loop().frame();
    EXPECT_TRUE(shape->acting());
    for (int i = 0; i < 20; ++i) loop().frame();
    EXPECT_FALSE(shape->acting());
    EXPECT_FLOAT_EQ(shape->scale(), 1);

    EXPECT_TRUE(SceneReader("Effect/Guest_1").node());
    EXPECT_FALSE(SceneReader("none").node());
    // Asked for twice, the unknown name is still listed once.
    EXPECT_FALSE(SceneReader("none").node());
    EXPECT_THAT(sceneFiles().missing(), ElementsAre("none"));
}
