namespace Korvu.Engine.Inputs;

/// <summary>A component that can be dragged. Once a drag begins, the press no longer counts as a click.</summary>
public interface IDragTarget
{
    void OnDragBegin(in PointerEvent pointer);

    void OnDrag(in PointerEvent pointer);

    void OnDragEnd(in PointerEvent pointer);
}
