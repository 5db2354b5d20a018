/*
 * Checks how component hosts that must outlive a scene are found, created and kept. The fixture
 * registers the types and gives its world a scene source that returns an empty list, so a change
 * of scene adds no objects. A change takes two steps: the load, then one frame. The tests compare
 * addresses across such changes.
 */
#include "core/CoreSetup.h"
#include "core/scene/CoroutineContainer.h"
#include "core/scene/DontDestroy.h"
#include "core/scene/Singleton.h"
#include "engine/object/Describe.h"

#include <gtest/gtest.h>

namespace
{
class Uploader : public Singleton<Uploader>
{
    BOOST_DESCRIBE_CLASS(Uploader, (Component), (), (), ())
};
class Recorder : public Singleton<Recorder>
{
    BOOST_DESCRIBE_CLASS(Recorder, (Component), (), (), ())
};

class PersistentHostsTest : public testing::Test
{
protected:
    PersistentHostsTest()
    {
        RegisterCoreTypes();
        RegisterType<Uploader>();
        RegisterType<Recorder>();
        m_world.SetSceneSource([](const std::string&) { return std::make_unique<std::vector<std::shared_ptr<SceneObject>>>(); });
    }
    void ChangeScene()
    {
        m_world.LoadScene("Next");
        m_world.Frame(0.1);
    }
    World m_world;
};
} // namespace

TEST_F(PersistentHostsTest, ASingletonIsFoundInTheSceneOrMadeToStay)
{
    Uploader& placed = SceneObject::Create("Placed").AddComponent<Uploader>();
    EXPECT_EQ(&Uploader::Instance(), &placed);
    ChangeScene();
    // The change of scene took the placed object away, so this call has to make one. Its name is
    // the prefix plus the name of its registered type.
    const Ref<Uploader> made = Uploader::Instance();
    EXPECT_EQ(made->Name(), "(singleton) " + made->GetType().m_name);
    ChangeScene();
    EXPECT_EQ(made, &Uploader::Instance());
    // The cast gives both sides the same pointer type.
    EXPECT_NE(static_cast<Component*>(&Recorder::Instance()), made.Get());
}

TEST_F(PersistentHostsTest, TheRoutineHostStaysOnItsPersistentRoot)
{
    EXPECT_EQ(CoroutineContainer::Instance(), nullptr);
    SceneObject& root = SceneObject::Create("Root");
    root.AddComponent<DontDestroy>();
    CoroutineContainer& host = root.AddComponent<CoroutineContainer>();
    ChangeScene();
    EXPECT_EQ(CoroutineContainer::Instance(), &host);
}
