namespace Korvu.Engine.Inputs;

/// <summary>A component that can be dragged. As soon as a drag begins, the press no longer counts as a click.</summary>
public interface IDragTarget
{
    void DragBegan(in PointerEvent pointer);

    void Dragged(in PointerEvent pointer);

    void DragEnded(in PointerEvent pointer);
}
