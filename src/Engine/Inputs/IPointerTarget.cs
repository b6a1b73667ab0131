namespace Korvu.Engine.Inputs;

/// <summary>A component that receives the pointer events of its object and the object's children.</summary>
public interface IPointerTarget
{
    void OnPointerEnter(in PointerEvent pointer) { }

    void OnPointerLeave(in PointerEvent pointer) { }

    void OnPointerPress(in PointerEvent pointer) { }

    /// <summary>Called when a press on this object ends, wherever the pointer is.</summary>
    void OnPointerRelease(in PointerEvent pointer) { }

    /// <summary>Called when the pointer was pressed and released on this object without a drag.</summary>
    void OnPointerClick(in PointerEvent pointer) { }
}
