/*
 * Passes the drag callbacks of the scroll view on as events. Each event is raised after the base
 * class has handled the same drag, so subscribers find the scroll view already updated.
 */
using Korvu.Engine.Inputs;

namespace Korvu.Game.Screens.Collection;

/// <summary>Currently unused.</summary>
public sealed class Korvu_ScrollRect : ScrollView
{
    public event Action<PointerEvent>? OnBeginDragEvent, OnDragEvent, OnEndDragEvent;

    public override void OnDragBegin(in PointerEvent pointer)
    {
        base.OnDragBegin(pointer);
        OnBeginDragEvent?.Invoke(pointer);
    }

    public override void OnDrag(in PointerEvent pointer)
    {
        base.OnDrag(pointer);
        OnDragEvent?.Invoke(pointer);
    }

    public override void OnDragEnd(in PointerEvent pointer)
    {
        base.OnDragEnd(pointer);
        OnEndDragEvent?.Invoke(pointer);
    }
}
