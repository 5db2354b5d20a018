#pragma once
// Makes animation known: the Animator, the kinds of its assets, and its part of the frame.
class World;

void RegisterAnimationTypes();
void InstallAnimation(World& p_world);
