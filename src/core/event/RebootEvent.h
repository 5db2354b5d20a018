#pragma once

/// The session starts over at the login scene.
struct RebootEvent
{
};
