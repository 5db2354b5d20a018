/*
 * Ties the debug windows to the frame: the input phase handles F1 and starts the time measurement,
 * and Graphics gets their drawer.
 */
#include "engine/debug/DebugSetup.h"

#include "engine/debug/DebugWindows.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/render/Graphics.h"

void InstallDebug(World& p_world)
{
    p_world.AddSystem(Phase::Input,
                      []
                      {
                          const bool wasOpen = DebugWindows::IsOpen();
                          if (Input::KeyDown(Key::F1))
                              DebugWindows::Toggle();
                          // Counts the closing frame too, so that the windows also vanish from the
                          // picture.
                          if (wasOpen || DebugWindows::IsOpen())
                              Graphics::DrawNext();
                          DebugWindows::BeginFrame();
                      });
    Graphics::SetDebugDrawer(&DebugWindows::Draw);
}
