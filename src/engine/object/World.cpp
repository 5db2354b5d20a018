/*
 * Drives the game frame by frame: runs the registered systems and the object lifecycle in a fixed
 * order, then applies removals and queued scene changes once nothing else in the frame is running.
 * Scene trees enter through a queued load or through Place, and both attach objects to the shared
 * list of roots before waking them. Each root carries a scene number, which decides what a scene
 * change destroys. The free functions reach the one existing World through a global pointer, so
 * most of them need a World to be constructed first.
 */
#include "engine/object/World.h"

#include "engine/object/DelayedCalls.h"
#include "engine/object/Life.h"
#include "engine/object/RoutineRunner.h"
#include "engine/object/TreeCopier.h"
#include "engine/platform/Log.h"

#include <algorithm>
#include <array>
#include <cassert>

namespace
{
World* theWorld = nullptr;
} // namespace

World::World() : _life(std::make_unique<Life>()), _routines(std::make_unique<RoutineRunner>()), _calls(std::make_unique<DelayedCalls>())
{
    assert(!theWorld);
    theWorld = this;
}

World::~World()
{
    // Reads _roots afresh each time, so roots added by destroy callbacks are destroyed too.
    // theWorld is cleared last, so those callbacks can still use Current().
    while (!_roots.empty())
        _life->DestroyNow(*_roots.back());
    _life->RunRemovals();
    _routines.reset(); // waiting routines may hold the last references to objects
    theWorld = nullptr;
}

World& World::Current()
{
    assert(theWorld);
    return *theWorld;
}

bool World::Exists()
{
    return theWorld != nullptr;
}

void World::AddSystem(Phase p_phase, std::function<void()> p_system)
{
    _systems[static_cast<int>(p_phase)].push_back(std::move(p_system));
}

void World::Run(Phase p_phase)
{
    const auto& systems = _systems[static_cast<int>(p_phase)];
    // Goes by index because a system may add to this vector and invalidate iterators; one added to
    // the running phase still runs in this pass. An exception ends that system, not the phase.
    for (std::size_t i = 0; i < systems.size(); ++i)
        try
        {
            const auto system = systems[i]; // a copy, because the system may add others
            system();
        }
        catch (const std::exception& error)
        {
            Log::Error("Phase {} of the frame: {}", static_cast<int>(p_phase), error.what());
        }
}

void World::Frame(double p_realSeconds)
{
    if (_paused)
    {
        // Returning here leaves the clock, removals and scene requests waiting until the world
        // resumes.
        Run(Phase::Input);
        Run(Phase::Drawing);
        return;
    }
    _clock.Advance(p_realSeconds);
    Run(Phase::Input);
    Run(Phase::Interface);
    Run(Phase::Network);
    while (_clock.TakeFixedStep())
    {
        _life->Run(Life::Step::Fixed);
        Run(Phase::Fixed);
        _routines->ResumeFixedStep();
    }
    _clock.EndFixedSteps();
    Run(Phase::Navigation);
    _life->Run(Life::Step::Update);
    _calls->Run();
    _routines->ResumeFrame();
    Run(Phase::Animation);
    _life->Run(Life::Step::Late);
    Run(Phase::Layout);
    Run(Phase::Drawing);
    _routines->ResumeEndOfFrame();
    _life->RunRemovals();
    ChangeScenes();
}

std::shared_ptr<SceneLoad> World::LoadScene(std::string_view p_scene, LoadMode p_mode)
{
    auto load = std::make_shared<SceneLoad>();
    load->m_scene = p_scene;
    load->m_mode = p_mode;
    _loads.push_back(load);
    return load;
}

const std::string& World::ActiveScene() const
{
    return _activeScene;
}

void World::ChangeScenes()
{
    while (!_loads.empty())
    {
        // Holds its own reference, since callbacks inside Open may request further scenes and make
        // _loads reallocate. Those requests are handled by this same loop.
        const auto load = _loads.front();
        if (!Open(*load))
            return; // held back, and so are the loads behind it
        _loads.erase(_loads.begin());
    }
}

/// Opens the scene, or logs that there is none. False while the load is held back.
bool World::Open(SceneLoad& p_load)
{
    // A held-back load comes here again every frame; its roots are already read, so the source
    // isn't asked twice.
    if (!p_load._roots)
    {
        p_load._roots = _sceneSource ? _sceneSource(p_load.m_scene) : nullptr;
        if (!p_load._roots)
        {
            Log::Error("There is no scene \"{}\"; the game stays where it is", p_load.m_scene);
            // Progress stays 0, which makes HasFailed() true; returning true lets the next request
            // proceed.
            p_load._done = true;
            return true;
        }
        p_load._progress = 0.9f;
    }
    if (!p_load.m_allowActivation)
        return false;

    // Numbers start at 1, so the first load gets 2. If an additive load then gets 3, newly placed
    // objects still go to 2.
    const int number = ++_lastSceneNumber;
    if (p_load.m_mode == LoadMode::Single)
    {
        // Roots() gives a copy, so destroying can change _roots during the loop. Additive scenes
        // go as well; number 0 stays.
        for (const auto& root : Roots())
            if (root->_scene > 0)
                _life->DestroyNow(*root);
        // Set between destroying and waking: old objects' destroy callbacks still see the old
        // name, new objects the new one.
        _activeScene = p_load.m_scene;
        _activeSceneNumber = number;
    }
    const auto roots = std::move(*p_load._roots);
    // All roots are attached before any is woken, so waking objects can find each other.
    for (const auto& root : roots)
        root->Attach(nullptr, number);
    _life->RefreshActive(roots);
    _life->RunRemovals();
    p_load._progress = 1;
    p_load._done = true;
    return true;
}

void World::KeepAcrossScenes(SceneObject& p_object)
{
    // Must become a root, because scene changes and IsKept look at the root's number alone.
    p_object.SetParent(nullptr);
    p_object._scene = 0;
}

bool World::IsKept(const SceneObject& p_object) const
{
    return const_cast<SceneObject&>(p_object).Root()._scene == 0;
}

std::vector<std::shared_ptr<SceneObject>> World::Roots() const
{
    return _roots;
}

namespace
{
/// The first active object, in tree order, for which the test holds.
template <class Test>
SceneObject* FindActive(const std::vector<std::shared_ptr<SceneObject>>& p_objects, const Test& p_test)
{
    for (const auto& object : p_objects)
    {
        // Skips the whole subtree, not just this object.
        if (!object->IsActive() || object->IsDestroyed())
            continue;
        if (p_test(*object))
            return object.get();
        if (SceneObject* found = FindActive(object->Children(), p_test))
            return found;
    }
    return nullptr;
}
} // namespace

SceneObject* World::Find(std::string_view p_path) const
{
    // "Canvas/Menu/Title" splits into "Canvas" and "Menu/Title". If the first active "Canvas"
    // lacks that path, no other one is tried.
    const auto slash = p_path.find('/');
    const std::string_view first = p_path.substr(0, slash);
    SceneObject* const found = FindActive(_roots, [&](const SceneObject& p_each) { return p_each.Name() == first; });
    return found && slash != std::string_view::npos ? found->Find(p_path.substr(slash + 1)) : found;
}

SceneObject* World::FindWithTag(std::string_view p_tag) const
{
    return FindActive(_roots, [&](const SceneObject& p_each) { return p_each.m_tag == p_tag; });
}

SceneObject& Instantiate(const SceneObject& p_original, SceneObject* p_parent)
{
    return World::Current().Place(TreeCopier::Copy(p_original), p_parent);
}

SceneObject& World::Place(const std::shared_ptr<SceneObject>& p_object, SceneObject* p_parent)
{
    p_object->Attach(p_parent, _activeSceneNumber);
    _life->RefreshActive(*p_object);
    return *p_object;
}

void Destroy(Object* p_object, float p_delay)
{
    // Without this check, a call after the world's end would fail in Current().
    if (!p_object || !World::Exists())
        return;
    if (p_delay > 0)
        World::Current().GetCalls().DestroyLater(*p_object, p_delay);
    else
        World::Current().GetLife().Destroy(*p_object);
}

void DestroyNow(Object* p_object)
{
    if (p_object && World::Exists())
        World::Current().GetLife().DestroyNow(*p_object);
}

namespace
{
std::array<std::string, 32>& LayerNames()
{
    // Made on first use, so it is ready even during static initialization.
    static std::array<std::string, 32> names{"Default"};
    return names;
}
} // namespace

int Layers::Index(std::string_view p_name)
{
    const auto& names = LayerNames();
    const auto found = std::find(names.begin(), names.end(), p_name);
    // Unnamed layers hold empty names, so an empty search would otherwise match the first of them.
    // With duplicate names the lowest index wins.
    return found == names.end() || p_name.empty() ? -1 : static_cast<int>(found - names.begin());
}

std::string_view Layers::Name(int p_index)
{
    return p_index >= 0 && p_index < 32 ? LayerNames()[static_cast<std::size_t>(p_index)] : std::string_view();
}

unsigned Layers::Mask(std::initializer_list<std::string_view> p_names)
{
    unsigned mask = 0;
    // Unknown names add nothing. If layer 5 is "Water", "Default" and "Water" give 1 | 32 = 33.
    for (const std::string_view name : p_names)
        if (const int index = Index(name); index >= 0)
            mask |= 1u << index;
    return mask;
}

void Layers::Define(int p_index, std::string_view p_name)
{
    // at() throws for an index outside 0 to 31; a negative one becomes huge in the cast. Renaming
    // invalidates views obtained from Name().
    LayerNames().at(static_cast<std::size_t>(p_index)) = p_name;
}
