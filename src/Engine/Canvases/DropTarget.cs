namespace Korvu.Engine.Canvases;

/// <summary>A place where things can be dropped.</summary>
public sealed class DropTarget : Component
{
    /// <summary>Whether it takes such a thing; without one it takes all.</summary>
    public Func<object?, bool>? Accepts { get; set; }

    /// <summary>Raised while something that it takes hangs over it, and when that ends.</summary>
    public event Action<bool>? OnHovered;

    public event Action<object?>? OnDropped;

    internal bool Takes(object? payload) => Accepts?.Invoke(payload) ?? true;

    internal void Hover(bool isOver) => OnHovered?.Invoke(isOver);

    internal void Drop(object? payload) => OnDropped?.Invoke(payload);
}
