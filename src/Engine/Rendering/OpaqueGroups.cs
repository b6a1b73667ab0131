namespace Korvu.Engine.Rendering;

/// <summary>
/// Divides the opaque objects into groups that do not overlap on the screen. Only the areas of these groups are
/// multisampled. Multisampling the whole screen would be too slow on machines without a graphics card.
/// </summary>
sealed class OpaqueGroups
{
    readonly List<OpaqueGroup> groups = [];

    /// <summary>
    /// The static objects while the camera moves. They are not multisampled, because nobody notices rough edges during
    /// a movement. When the camera stands still, this list is empty, and a cached picture shows them smoothly.
    /// </summary>
    public List<(float Distance, MeshRenderer Renderer)> StaticRenderers { get; } = [];

    public int Count { get; private set; }

    public OpaqueGroup this[int index] => groups[index];

    public void Collect(VisibleSet visible, Camera camera, Screen screen)
    {
        Count = 0;
        StaticRenderers.Clear();
        foreach (var item in visible.Opaque)
        {
            if (item.Renderer.IsStatic)
            {
                StaticRenderers.Add(item);
                continue;
            }
            var bounds = new ScreenBounds(camera);
            item.Renderer.AddTo(ref bounds);
            if (bounds.ToPixels(screen.Width, screen.Height) is { Width: > 0, Height: > 0 } area)
                Add(item, area);
        }
        for (var i = 0; i < Count; i++)
            groups[i].Renderers.Sort(VisibleSet.NearestFirst);
    }

    void Add((float Distance, MeshRenderer Renderer) item, PixelArea area)
    {
        if (Count == groups.Count)
            groups.Add(new OpaqueGroup());
        var newGroup = groups[Count++];
        newGroup.Area = area;
        newGroup.Renderers.Clear();
        newGroup.Renderers.Add(item);
        for (var i = 0; i < Count; i++)
            if (groups[i] is var other && other != newGroup && other.Area.Overlaps(newGroup.Area))
            {
                newGroup.Area = newGroup.Area.Union(other.Area);
                newGroup.Renderers.AddRange(other.Renderers);
                (groups[i], groups[Count - 1]) = (groups[Count - 1], other);
                Count--;
                // The new group has grown, so it may now overlap with groups that were checked before.
                i = -1;
            }
    }
}

/// <summary>Objects that overlap on the screen, and the area around them.</summary>
sealed class OpaqueGroup
{
    public List<(float Distance, MeshRenderer Renderer)> Renderers { get; } = [];

    public PixelArea Area { get; set; }
}
