#pragma once
// The wheel that sets when a planned order or a hero's skill is due. No scene has one yet.
#include <boost/describe/enum.hpp>
#include <memory>
#include <stdexcept>

class Timer;

enum class PopupState
{
    Closed = 0,
    Opening = 1,
    Open = 2,
    Closing = 3
};
BOOST_DESCRIBE_ENUM(PopupState, Closed, Opening, Open, Closing)

class OrderOptionSystem
{
public:
    /// Throws where there is no wheel.
    static PopupState State() { throw std::runtime_error("there is no time wheel in this scene"); }
    /// Nothing happens where there is none.
    static void Open(const std::shared_ptr<Timer>& /*p_timer*/, bool /*p_isWaypoint*/) {}
};
