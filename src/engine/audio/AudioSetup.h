#pragma once
// Sound for a World. Tests that need no sound device call only RegisterAudioTypes.
class World;

void RegisterAudioTypes();
/// Opens the sound device when a bank is loaded, updates the sounds each frame, and closes the device with the World.
void InstallAudio(World& p_world);
