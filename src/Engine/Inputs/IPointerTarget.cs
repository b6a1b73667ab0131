namespace Korvu.Engine.Inputs;

/// <summary>A component that receives pointer events from its own object and from objects below it.</summary>
public interface IPointerTarget
{
    void PointerEntered(in PointerEvent pointer) { }

    void PointerLeft(in PointerEvent pointer) { }

    void Pressed(in PointerEvent pointer) { }

    /// <summary>The press has ended, wherever the pointer is.</summary>
    void Released(in PointerEvent pointer) { }

    /// <summary>The pointer was pressed and released on this object without a drag.</summary>
    void Clicked(in PointerEvent pointer) { }
}
