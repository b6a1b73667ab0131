/*
 * Passes pointer input on through events, handing each argument over unchanged. An event without
 * subscribers is simply skipped, so a user such as Kavomari_DisplayBase can subscribe to just the
 * drag start and the wheel.
 */
using Korvu.Engine.Inputs;

namespace Korvu.Game.Screens.Collection;

/// <summary>Raises events for drags and the mouse wheel, but scrolls nothing itself.</summary>
public sealed class Kavomari_KorvuDisplayScrollRect : Component, IDragTarget, IWheelTarget
{
    public event Action<PointerEvent>? OnBeginDragEvent, OnDragEvent, OnEndDragEvent;

    public event Action<float>? OnWheelEvent;

    public void OnDragBegin(in PointerEvent pointer) => OnBeginDragEvent?.Invoke(pointer);

    public void OnDrag(in PointerEvent pointer) => OnDragEvent?.Invoke(pointer);

    public void OnDragEnd(in PointerEvent pointer) => OnEndDragEvent?.Invoke(pointer);

    public void OnWheel(float notches) => OnWheelEvent?.Invoke(notches);
}
