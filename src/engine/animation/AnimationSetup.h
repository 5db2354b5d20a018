#pragma once
// Registers the Animator with its kinds of assets, and lets Animators and Tweens run in every frame.
class World;

void RegisterAnimationTypes();
void InstallAnimation(World& p_world);
