#pragma once
// The wheel that sets when a planned order is due. No scene has one yet.
#include <boost/describe/enum.hpp>
#include <stdexcept>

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
};
