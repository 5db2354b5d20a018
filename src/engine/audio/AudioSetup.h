#pragma once
// Sound for a World. Tests call RegisterAudioTypes alone: they post events and hear nothing.
class World;

void RegisterAudioTypes();
/// Opens the sound device with the first bank, updates the sounds each frame, and closes the device with the World.
void InstallAudio(World& p_world);
