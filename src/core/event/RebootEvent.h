#pragma once

/// The session starts over at the login scene: forget what belonged to the old one.
struct RebootEvent
{
};
