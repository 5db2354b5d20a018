#pragma once
// Events of the plan editor.

/// A squad's order was set or removed, or its hero changed.
struct OrderEditionEvent
{
};

/// A token of a hero's skill was selected, or the selection was cleared.
struct SquadBonusSelectionEvent
{
};

/// The time wheel begins to close.
struct OrderOptionCloseEvent
{
};

/// The time wheel is about to close. The order or token that it belongs to is still selected.
struct TimerSetEvent
{
    int m_time = 0; ///< seconds
};

/// One of the plans of a map is about to be made, deleted or opened.
struct EditMultiplanEvent
{
    enum class MultiplanMode
    {
        Creation = 0,
        Deletion = 1,
        Modification = 2
    };
    MultiplanMode m_editionMode = MultiplanMode::Creation;
};
