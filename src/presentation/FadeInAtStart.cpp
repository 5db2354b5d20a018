/*
 * Starts a single fade-in, lasting m_time seconds, from Start.
 */
#include "presentation/FadeInAtStart.h"

#include "presentation/CameraFade.h"

void FadeInAtStart::Start()
{
    CameraFade::StartFade(FadeMode::In, true, m_time);
}
