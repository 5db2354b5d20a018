/*
 * Registers the sound assets and the clip component, and ties the sound device to a World's
 * lifetime.
 */
#include "engine/audio/AudioSetup.h"

#include "engine/audio/ClipPlayer.h"
#include "engine/audio/SoundBank.h"
#include "engine/audio/SoundEngine.h"
#include "engine/content/Assets.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"

void RegisterAudioTypes()
{
    Assets::AddKind<SoundFile>("sounds", {".json"}, &SoundFile::Read);
    RegisterType<ClipPlayer>();
}

void InstallAudio(World& p_world)
{
    SoundEngine::Open();
    // A shared_ptr calls its deleter even for null; it runs when the last copy of the lambda is
    // gone.
    const std::shared_ptr<void> device(nullptr, [](void*) { SoundEngine::Close(); });
    p_world.AddSystem(Phase::Drawing, [device] { SoundEngine::Update(Clock::Current().UnscaledDeltaTime()); });
}
