/*
 * Lists the states of a Selectable, which reports exactly one at a time.
 */
namespace Korvu.Engine.Canvases;

public enum SelectableState
{
    Normal,
    Hovered,
    Pressed,
    Disabled,
}
