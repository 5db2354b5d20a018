/*
 * Keeps frame and work times in two rings with one common index. BeginFrame stores the time of the
 * frame that ends and moves on; EndWork then fills the slot of the new frame, so it must follow
 * BeginFrame.
 */
#include "engine/debug/FrameTimes.h"

#include <SDL_timer.h>
#include <algorithm>
#include <imgui.h>
#include <numeric>

namespace
{
double Milliseconds()
{
    return static_cast<double>(SDL_GetPerformanceCounter()) * 1000 / static_cast<double>(SDL_GetPerformanceFrequency());
}

void DrawGraph(const char* p_name, const std::array<float, FrameTimes::kFrames>& p_times, std::size_t p_next)
{
    // Unfilled slots are 0 and do not count: 10 and 20 ms alone average 15. At least 1 avoids a
    // division by zero.
    const auto known = std::max<std::ptrdiff_t>(std::ranges::count_if(p_times, [](float p_time) { return p_time > 0; }), 1);
    const float average = std::accumulate(p_times.begin(), p_times.end(), 0.0f) / static_cast<float>(known);
    const float longest = *std::ranges::max_element(p_times);
    ImGui::Text("%s %5.1f ms, longest %5.1f ms", p_name, static_cast<double>(average), static_cast<double>(longest));
    ImGui::PushID(p_name);
    ImGui::SetNextItemWidth(-1);
    ImGui::PlotLines("", p_times.data(), static_cast<int>(p_times.size()), static_cast<int>(p_next), nullptr, 0, 33.3f, {0, 36});
    ImGui::PopID();
}
} // namespace

void FrameTimes::BeginFrame()
{
    const double now = Milliseconds();
    // The first call has no earlier frame to measure and only notes the time.
    if (_begin > 0)
    {
        _frames[_next] = static_cast<float>(now - _begin);
        _next = (_next + 1) % kFrames;
    }
    _begin = now;
}

void FrameTimes::EndWork()
{
    _work[_next] = static_cast<float>(Milliseconds() - _begin);
}

void FrameTimes::Draw() const
{
    DrawGraph("Frame", _frames, _next);
    DrawGraph("Work ", _work, _next);
}
