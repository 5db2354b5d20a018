/*
 * Smooths the frame time and writes it to the label at each frame; the first instance survives
 * scene changes.
 */
#include "session/debug/FPSDisplay.h"

#include "engine/object/World.h"
#include "engine/ui/text/Text.h"

#include <fmt/format.h>

void FPSDisplay::Start()
{
    if (_fpsDisplay && _fpsDisplay != this)
        return Destroy(&Owner());
    _fpsDisplay = this;
    World::Current().KeepAcrossScenes(Owner());
}

void FPSDisplay::Update()
{
    // Moves a tenth of the way: from 20 ms, a frame of 30 ms gives 21 ms.
    _deltaTime += (Clock::Current().DeltaTime() - _deltaTime) * 0.1f;
    if (m_text && _deltaTime > 0)
        m_text->m_text = fmt::format("{:.1f} ms ({:.0f} fps)", _deltaTime * 1000, 1 / _deltaTime);
}
