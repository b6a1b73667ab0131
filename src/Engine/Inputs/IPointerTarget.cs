namespace Korvu.Engine.Inputs;

/// <summary>
/// A component that the pointer can touch, on the graphics and colliders of its own object or of objects below it.
/// </summary>
public interface IPointerTarget
{
    void PointerEntered(in PointerEvent pointer) { }

    void PointerLeft(in PointerEvent pointer) { }

    void Pressed(in PointerEvent pointer) { }

    /// <summary>The press is over, wherever the pointer is now.</summary>
    void Released(in PointerEvent pointer) { }

    /// <summary>Pressed and released here, without a drag between.</summary>
    void Clicked(in PointerEvent pointer) { }
}
