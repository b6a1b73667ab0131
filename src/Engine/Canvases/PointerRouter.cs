using Korvu.Engine.Inputs;

namespace Korvu.Engine.Canvases;

/// <summary>Tells components on canvases what the pointer does to them: the topmost graphic decides, its parents answer where it does not.</summary>
public sealed class PointerRouter(Input input, Screen screen, CanvasSet canvases)
{
    /// <summary>How far a press may wander and still be a click, as a part of the screen's height.</summary>
    const float DragThreshold = 0.012f;

    Component? hovered, pressed, dragged;
    Vector2 pressPosition;
    bool isDragging;

    /// <summary>The object whose graphic is under the pointer, or null where no canvas is in the way.</summary>
    public SceneObject? Hit { get; private set; }

    /// <summary>What the keyboard writes to.</summary>
    public IFocusTarget? Focused { get; private set; }

    public void Focus(IFocusTarget? target)
    {
        if (Focused == target)
            return;
        var before = Focused;
        Focused = target;
        if (before is Component component && component.IsAlive())
            before.FocusLost();
        target?.FocusGained();
    }

    internal void Update()
    {
        canvases.Arrange();
        var position = input.PointerPosition;
        Hit = Find(position);
        Hover(Hit?.GetInParents<IPointerTarget>() as Component, At(position, default));
        if (input.Wheel != 0)
            Hit?.GetInParents<IWheelTarget>()?.WheelTurned(input.Wheel);
        if (input.TouchCount == 1)
            Follow(input.GetTouch(0));
        if (Focused is Component { IsActiveAndEnabled: false })
            Focus(null);
    }

    /// <summary>The topmost object under a point of the screen.</summary>
    public SceneObject? Find(Vector2 position)
    {
        for (var i = canvases.All.Count - 1; i >= 0; i--)
            if (canvases.All[i] is { ReceivesPointer: true } canvas && Find(canvas.Object, canvas.RayThrough(position)) is { } hit)
                return hit;
        return null;
    }

    static SceneObject? Find(SceneObject at, in Ray ray)
    {
        if (at.Get<CanvasGroup>() is { Enabled: true, BlocksRaycasts: false })
            return null;
        if (at.Get<ClipRect>() is { Enabled: true } && !IsOn(at, ray))
            return null;
        for (var i = at.Children.Count - 1; i >= 0; i--)
            if (at.Children[i] is { IsActive: true } child && child.Get<Canvas>() is not { Enabled: true } && Find(child, ray) is { } hit)
                return hit;
        return at.Get<Graphic>() is { RaycastTarget: true, IsActiveAndEnabled: true } && IsOn(at, ray) ? at : null;
    }

    static bool IsOn(SceneObject target, in Ray ray) =>
        target.Get<RectTransform>() is { } rectTransform && rectTransform.Meet(ray) is { } point && rectTransform.Rect.Contains(point);

    void Hover(Component? target, in PointerEvent pointer)
    {
        if (hovered == target)
            return;
        if (hovered.IsAlive())
            ((IPointerTarget)hovered).PointerLeft(pointer);
        hovered = target;
        (target as IPointerTarget)?.PointerEntered(pointer);
    }

    void Follow(in Touch touch)
    {
        if (touch.Phase == TouchPhase.Began)
            Press(touch);
        var pointer = At(touch.Position, touch.Delta);
        if (dragged.IsAlive())
            Drag(pointer);
        if (touch.Phase is TouchPhase.Ended or TouchPhase.Canceled)
            Release(pointer, touch.Phase == TouchPhase.Ended);
    }

    void Press(in Touch touch)
    {
        (pressPosition, isDragging) = (touch.Position, false);
        pressed = Hit?.GetInParents<IPointerTarget>() as Component;
        dragged = Hit?.GetInParents<IDragTarget>() as Component;
        if (Focused is not null && pressed != Focused)
            Focus(null);
        (pressed as IPointerTarget)?.Pressed(At(touch.Position, default));
    }

    void Drag(in PointerEvent pointer)
    {
        var target = (IDragTarget)dragged!;
        if (isDragging)
        {
            if (pointer.Delta != Vector2.Zero)
                target.Dragged(pointer);
            return;
        }
        if (Vector2.Distance(pointer.Position, pressPosition) <= screen.Height * DragThreshold)
            return;
        isDragging = true;
        // A button inside a list is let go when the list begins to move; a slider keeps its own press.
        if (pressed.IsAlive() && pressed != dragged)
        {
            ((IPointerTarget)pressed).Released(pointer);
            pressed = null;
        }
        target.DragBegan(pointer);
    }

    void Release(in PointerEvent pointer, bool counts)
    {
        var (target, drag, wasDragging) = (pressed, dragged, isDragging);
        (pressed, dragged, isDragging) = (null, null, false);
        if (wasDragging && drag.IsAlive())
            ((IDragTarget)drag).DragEnded(pointer);
        if (!target.IsAlive())
            return;
        ((IPointerTarget)target).Released(pointer);
        if (counts && !wasDragging && target.IsAlive() && Hit?.GetInParents<IPointerTarget>() == target)
            ((IPointerTarget)target).Clicked(pointer);
    }

    PointerEvent At(Vector2 position, Vector2 delta) => new(position, delta, pressPosition);
}
