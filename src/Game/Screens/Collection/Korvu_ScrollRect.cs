using Korvu.Engine.Inputs;

namespace Korvu.Game.Screens.Collection;

/// <summary>
/// A scroll view that also raises events for drags. Currently unused, because the house scrolls by whole floors.
/// </summary>
public sealed class Korvu_ScrollRect : ScrollView
{
    public event Action<PointerEvent>? OnBeginDragEvent, OnDragEvent, OnEndDragEvent;

    public override void DragBegan(in PointerEvent pointer)
    {
        base.DragBegan(pointer);
        OnBeginDragEvent?.Invoke(pointer);
    }

    public override void Dragged(in PointerEvent pointer)
    {
        base.Dragged(pointer);
        OnDragEvent?.Invoke(pointer);
    }

    public override void DragEnded(in PointerEvent pointer)
    {
        base.DragEnded(pointer);
        OnEndDragEvent?.Invoke(pointer);
    }
}
