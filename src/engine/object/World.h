#pragma once
// The loaded scenes, their objects, and the frame that moves them.
//
// One World runs at a time; tests make their own and step it. The frame, in order: input, interface events, network replies, fixed steps
// (each followed by the routines waiting for one), navigation, updates, delayed calls, resumed routines, animation, late updates, layout,
// drawing, end-of-frame routines, removals, scene changes. Updates, fixed steps and late updates first start new components.
#include "engine/object/Clock.h"
#include "engine/object/Component.h"
#include "engine/object/SceneObject.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

/// The points of a frame at which engine systems (input, interface, navigation, drawing...) run.
enum class Phase
{
    Input,
    Interface,
    Network,
    Fixed,
    Navigation,
    Animation,
    Layout,
    Drawing
};

inline constexpr int kPhaseCount = 8;

class Life;
class RoutineRunner;
class DelayedCalls;

enum class LoadMode
{
    Single,
    Additive
};

/// A requested scene change. While m_allowActivation is false, it and the requests behind it wait.
class SceneLoad
{
public:
    std::string m_scene;
    LoadMode m_mode = LoadMode::Single;
    bool m_allowActivation = true;

    float Progress() const { return _progress; } ///< 0.9 when read but held back, 1 when its objects are awake
    bool IsDone() const { return _done; }        ///< also after a load that failed
    bool HasFailed() const { return _done && _progress < 1; }

private:
    friend class World;
    std::unique_ptr<std::vector<std::shared_ptr<SceneObject>>> _roots; ///< read, not yet awake
    float _progress = 0;
    bool _done = false;
};

class World
{
public:
    /// Builds the root objects of a scene, still asleep. Null when there is no such scene or it can't be read.
    using SceneSource = std::function<std::unique_ptr<std::vector<std::shared_ptr<SceneObject>>>(const std::string& p_scene)>;

    World();
    ~World(); ///< destroys all objects and runs their destroy callbacks
    World(const World&) = delete;
    World& operator=(const World&) = delete;

    static World& Current();
    static bool Exists();

    Clock& GetClock() { return _clock; }

    /// Systems of one phase run in the order in which they were added.
    void AddSystem(Phase p_phase, std::function<void()> p_system);
    void SetSceneSource(SceneSource p_source) { _sceneSource = std::move(p_source); }

    /// Runs one frame that stands for p_realSeconds, at most Clock::kLongestFrame.
    void Frame(double p_realSeconds);
    /// A paused world only reads input and draws: for debugging.
    void Pause(bool p_paused) { _paused = p_paused; }
    bool IsPaused() const { return _paused; }

    // --- Scenes ---
    /// Requests a scene change, which happens between frames, in the order of the requests. An unknown scene is logged and changes nothing.
    std::shared_ptr<SceneLoad> LoadScene(std::string_view p_scene, LoadMode p_mode = LoadMode::Single);
    /// The scene loaded last in single mode.
    const std::string& ActiveScene() const;
    /// Lets the object survive scene changes. A child is moved to the roots first.
    void KeepAcrossScenes(SceneObject& p_object);
    /// Whether the object's root survives scene changes.
    bool IsKept(const SceneObject& p_object) const;
    std::vector<std::shared_ptr<SceneObject>> Roots() const;

    // --- Finding in the loaded scenes, in their order: only active objects, unless p_inactive ---
    /// The path may begin at any active object; with several of its name, the first one counts. The objects after it may be inactive.
    SceneObject* Find(std::string_view p_path) const;
    SceneObject* FindWithTag(std::string_view p_tag) const;
    template <class T>
    T* FindComponent(bool p_inactive = false) const
    {
        for (const auto& root : Roots())
            if (!root->IsDestroyed() && (p_inactive || root->IsActiveSelf()))
                if (T* found = root->template GetComponentInChildren<T>(p_inactive))
                    return found;
        return nullptr;
    }
    template <class T>
    std::vector<std::shared_ptr<T>> FindComponents(bool p_inactive = false) const
    {
        std::vector<std::shared_ptr<T>> all;
        for (const auto& root : Roots())
            if (!root->IsDestroyed() && (p_inactive || root->IsActiveSelf()))
                for (auto& found : root->template GetComponentsInChildren<T>(p_inactive))
                    all.push_back(std::move(found));
        return all;
    }

    // Parts of the world, only for the object layer.
    Life& GetLife() { return *_life; }
    RoutineRunner& GetRoutines() { return *_routines; }
    DelayedCalls& GetCalls() { return *_calls; }
    /// Adds a built tree to p_parent (null: to the active scene) and wakes it.
    SceneObject& Place(const std::shared_ptr<SceneObject>& p_object, SceneObject* p_parent);

private:
    friend class SceneObject;
    void Run(Phase p_phase);
    void ChangeScenes();
    bool Open(SceneLoad& p_load);

    Clock _clock;
    SceneSource _sceneSource;
    bool _paused = false;
    std::vector<std::function<void()>> _systems[kPhaseCount];
    std::vector<std::shared_ptr<SceneObject>> _roots;
    std::vector<std::shared_ptr<SceneLoad>> _loads;
    std::string _activeScene;
    int _activeSceneNumber = 1; ///< 0 is for objects kept across scenes
    int _lastSceneNumber = 1;
    std::unique_ptr<Life> _life;
    std::unique_ptr<RoutineRunner> _routines;
    std::unique_ptr<DelayedCalls> _calls;
};

/// A live copy of a template or another object, awake when this returns (if it and its parent are active). Keeps its local place.
SceneObject& Instantiate(const SceneObject& p_original, SceneObject* p_parent = nullptr);
/// Copies the object of p_original and returns the copy's first component of this class.
template <class T>
    requires std::derived_from<T, Component>
T& Instantiate(const T& p_original, SceneObject* p_parent = nullptr)
{
    return *Instantiate(p_original.Owner(), p_parent).template GetComponent<T>();
}

/// Destroys the object: references to it are null at once, and it is removed at the end of the frame. With p_delay, all this happens that
/// many scaled seconds later. Does nothing for null.
void Destroy(Object* p_object, float p_delay = 0);
/// Destroys the object and removes it inside this call.
void DestroyNow(Object* p_object);

/// Names of the 32 layers of scene objects, by which cameras and rays select.
namespace Layers
{
int Index(std::string_view p_name); ///< -1 for an unknown name
std::string_view Name(int p_index); ///< empty for an unnamed layer
unsigned Mask(std::initializer_list<std::string_view> p_names);
void Define(int p_index, std::string_view p_name);
} // namespace Layers
