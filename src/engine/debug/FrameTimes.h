#pragma once
// How long the last frames took: from one to the next, and how much of that was work of the game and its drawing.
#include <array>
#include <cstddef>

class FrameTimes
{
public:
    static constexpr std::size_t kFrames = 180;

    void BeginFrame();
    void EndWork();
    /// Draws the figures and their graphs into the current debug window.
    void Draw() const;

private:
    std::array<float, kFrames> _frames{}; ///< milliseconds, the oldest at _next
    std::array<float, kFrames> _work{};
    std::size_t _next = 0;
    double _begin = 0;
};
