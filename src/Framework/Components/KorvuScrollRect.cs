using Korvu.Engine.Canvases;
using Korvu.Engine.Inputs;

namespace Ozl.Utilities;

/// <summary>A scroll view that raises an event after it has been dragged.</summary>
public sealed class KorvuScrollRect : ScrollView
{
    public Action? OnBeginDragEvent, OnDragEvent, OnEndDragEvent;

    public override void DragBegan(in PointerEvent pointer)
    {
        base.DragBegan(pointer);
        OnBeginDragEvent?.Invoke();
    }

    public override void Dragged(in PointerEvent pointer)
    {
        base.Dragged(pointer);
        OnDragEvent?.Invoke();
    }

    public override void DragEnded(in PointerEvent pointer)
    {
        base.DragEnded(pointer);
        OnEndDragEvent?.Invoke();
    }
}
