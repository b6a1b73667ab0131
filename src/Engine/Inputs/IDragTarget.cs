namespace Korvu.Engine.Inputs;

/// <summary>A component that reacts to drags that begin on its object or the object's children.</summary>
public interface IDragTarget
{
    void OnDragBegin(in PointerEvent pointer);

    void OnDrag(in PointerEvent pointer);

    void OnDragEnd(in PointerEvent pointer);
}
