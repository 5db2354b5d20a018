#pragma once

/// The session starts over at the login scene. Subscribers forget the data of the old session.
struct RebootEvent
{
};
