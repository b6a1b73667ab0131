/*
 * Reports the drags of a scroll view to other code, after the base class has handled them.
 */
using Korvu.Engine.Canvases;
using Korvu.Engine.Inputs;

namespace Ozl.Utilities;

public sealed class KorvuScrollRect : ScrollView
{
    /// <summary>
    /// These are plain delegate fields, so subscribers must use += because = would drop the others.
    /// </summary>
    public Action? OnBeginDragEvent, OnDragEvent, OnEndDragEvent;

    public override void OnDragBegin(in PointerEvent pointer)
    {
        base.OnDragBegin(pointer);
        OnBeginDragEvent?.Invoke();
    }

    public override void OnDrag(in PointerEvent pointer)
    {
        base.OnDrag(pointer);
        OnDragEvent?.Invoke();
    }

    public override void OnDragEnd(in PointerEvent pointer)
    {
        base.OnDragEnd(pointer);
        OnEndDragEvent?.Invoke();
    }
}
