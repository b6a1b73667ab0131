using Korvu.Engine.Inputs;

namespace Korvu.Game.Screens.Collection;

/// <summary>Lies in the window of a list that is not to follow the pointer, and only tells of drags and of the wheel.</summary>
public sealed class Kavomari_KorvuDisplayScrollRect : Component, IDragTarget, IWheelTarget
{
    public event Action<PointerEvent>? OnBeginDragEvent, OnDragEvent, OnEndDragEvent;

    public event Action<float>? OnWheelEvent;

    public void DragBegan(in PointerEvent pointer) => OnBeginDragEvent?.Invoke(pointer);

    public void Dragged(in PointerEvent pointer) => OnDragEvent?.Invoke(pointer);

    public void DragEnded(in PointerEvent pointer) => OnEndDragEvent?.Invoke(pointer);

    public void WheelTurned(float notches) => OnWheelEvent?.Invoke(notches);
}
