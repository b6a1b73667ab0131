using Korvu.Engine.Inputs;

namespace Korvu.Engine.Canvases;

/// <summary>Lets the player lift a thing and drop it on a <see cref="DropTarget"/>. The object itself stays; a copy follows the pointer.</summary>
public sealed class Draggable : Component, IDragTarget
{
    SceneObject? lifted;
    DropTarget? over;
    IDragTarget? instead;

    /// <summary>What the targets are told.</summary>
    public object? Payload { get; set; }

    /// <summary>Makes what follows the pointer, anywhere below the object that it is given: the canvas.</summary>
    public Func<SceneObject, SceneObject> Lift { get; set; } = null!;

    /// <summary>Whether a drag up or down belongs to the list that the thing lies in.</summary>
    public bool OnlySideways { get; set; }

    /// <summary>Raised at the end, with whether a target has taken the thing.</summary>
    public event Action<bool>? OnLetGo;

    public void DragBegan(in PointerEvent pointer)
    {
        var way = Vector2.Abs(pointer.Position - pointer.PressPosition);
        instead = OnlySideways && way.Y > way.X ? Object.Parent?.GetInParents<IDragTarget>() : null;
        if (instead is not null)
        {
            instead.DragBegan(pointer);
            return;
        }
        lifted = Lift(Object.GetInParents<Canvas>()!.Root.Object);
        // What hangs under the pointer must not hide what lies there.
        (lifted.Get<CanvasGroup>() ?? lifted.Add<CanvasGroup>()).BlocksRaycasts = false;
        Follow(pointer);
    }

    public void Dragged(in PointerEvent pointer)
    {
        if (instead is not null)
            instead.Dragged(pointer);
        else
            Follow(pointer);
    }

    public void DragEnded(in PointerEvent pointer)
    {
        if (instead is not null)
        {
            instead.DragEnded(pointer);
            return;
        }
        var target = over;
        Enter(null);
        lifted?.Destroy();
        lifted = null;
        target?.Drop(Payload);
        OnLetGo?.Invoke(target is not null);
    }

    protected override void OnDisable()
    {
        Enter(null);
        lifted?.Destroy();
        lifted = null;
    }

    void Follow(in PointerEvent pointer)
    {
        if (!lifted.IsAlive())
            return;
        if (RectTransform.Of(lifted.Parent!).FromScreen(pointer.Position) is { } place)
            lifted.LocalPosition = new Vector3(place, 0);
        Enter(World.Pointer.Find(pointer.Position)?.GetInParents<DropTarget>() is { } found && found.Takes(Payload) ? found : null);
    }

    void Enter(DropTarget? next)
    {
        if (over == next)
            return;
        over?.Hover(false);
        over = next;
        over?.Hover(true);
    }
}
