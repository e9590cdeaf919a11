/*
 * Checks that the scene holds one giant at a time: asking for the one already there is refused,
 * another id replaces it, and a frame later the old actor's reference is empty.
 */
#include "Play.h"
#include "battle_view/ActorManagerSceneScript.h"

namespace Orvane {

TEST(ActorManager, HoldsOneMorva) {
    Play play({"ActorManager"});
    auto& models = *play.client->world.FindComponent<ActorManagerSceneScript>();
    EXPECT_FALSE(models.IsActorLoadEnd());
    EXPECT_TRUE(models.CreateMorvaActor(50001400, {}));
    EXPECT_FALSE(models.CreateMorvaActor(50001400, {})) << "it is there";
    const Ref<ActorProxy> first = models.actorProxy;
    EXPECT_TRUE(models.CreateMorvaActor(50001500, {}));
    play.Frame();
    EXPECT_FALSE(first);
    models.DestroyMorvaActor();
    EXPECT_FALSE(models.actorProxy);
}

}  // namespace Orvane
