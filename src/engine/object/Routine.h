#pragma once
// Routines: functions that wait. A routine is a coroutine returning Routine. Calling it only creates it; Component::StartRoutine runs it up
// to its first wait:
//
//     Routine Door::Open() { m_light->SetActive(true); co_await Seconds(0.5f); m_leaf->SetActive(false); }
//
// It ends when its host, the component that started it, is destroyed or its object becomes inactive; in an inactive object it doesn't
// start. A routine that destroys its own host runs on to its next wait. Take parameters by value; the object whose method it is stays in
// memory until the routine ends.
#include "engine/object/Object.h"

#include <coroutine>
#include <functional>
#include <memory>
#include <utility>

/// One wait. Use the functions below: co_await NextFrame().
struct Wait
{
    enum class Kind
    {
        Seconds,
        RealSeconds,
        NextFrame,
        EndOfFrame,
        NextFixedStep,
        Until
    };
    Kind m_kind = Kind::NextFrame;
    float m_seconds = 0;
    std::function<bool()> m_condition;
};

inline Wait Seconds(float p_seconds) ///< scaled time
{
    return {Wait::Kind::Seconds, p_seconds, {}};
}
inline Wait RealSeconds(float p_seconds) ///< unscaled time
{
    return {Wait::Kind::RealSeconds, p_seconds, {}};
}
inline Wait NextFrame()
{
    return {Wait::Kind::NextFrame, 0, {}};
}
inline Wait EndOfFrame() ///< after drawing
{
    return {Wait::Kind::EndOfFrame, 0, {}};
}
inline Wait NextFixedStep()
{
    return {Wait::Kind::NextFixedStep, 0, {}};
}
inline Wait Until(std::function<bool()> p_condition) ///< checked once a frame
{
    return {Wait::Kind::Until, 0, std::move(p_condition)};
}

class Routine
{
public:
    struct promise_type
    {
        promise_type() = default;
        /// For a method, p_self is its object. The routine keeps it in memory if it is an Object.
        template <class Self, class... Args>
        explicit promise_type(Self& p_self, Args&...)
        {
            if constexpr (std::is_base_of_v<Object, Self>)
                m_self = p_self.weak_from_this().lock();
        }

        Routine get_return_object() { return Routine(std::coroutine_handle<promise_type>::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        std::suspend_always final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception() { m_error = std::current_exception(); }

        struct Awaiter
        {
            bool await_ready() const noexcept { return false; }
            void await_suspend(std::coroutine_handle<>) const noexcept {}
            void await_resume() const noexcept {}
        };
        Awaiter await_transform(Wait p_wait)
        {
            m_wait = std::move(p_wait);
            return {};
        }

        Wait m_wait;
        std::exception_ptr m_error;
        std::shared_ptr<const Object> m_self;
    };

    Routine() = default;
    explicit Routine(std::coroutine_handle<promise_type> p_handle) : _handle(p_handle) {}
    Routine(Routine&& p_other) noexcept : _handle(std::exchange(p_other._handle, {})) {}
    Routine& operator=(Routine&& p_other) noexcept
    {
        std::swap(_handle, p_other._handle);
        return *this;
    }
    ~Routine()
    {
        if (_handle)
            _handle.destroy();
    }

private:
    friend class RoutineRunner;
    std::coroutine_handle<promise_type> _handle;
};

struct RunningRoutine;

/// Tells whether a started routine still runs, and stops it. May outlive it.
class RoutineHandle
{
public:
    RoutineHandle() = default;
    explicit RoutineHandle(std::shared_ptr<RunningRoutine> p_routine) : _routine(std::move(p_routine)) {}
    bool IsRunning() const;
    /// A routine that stops itself runs on to its next wait.
    void Stop();

private:
    std::weak_ptr<RunningRoutine> _routine;
};
