namespace Korvu.Engine.Rendering;

/// <summary>
/// Divides the visible solid objects into groups that do not overlap on the screen. Only the areas of these groups are
/// multisampled. Multisampling the whole screen would be too slow on machines without a graphics card.
/// </summary>
sealed class OpaqueGroups
{
    readonly List<OpaqueGroup> groups = [];

    /// <summary>
    /// The static objects, which are drawn without multisampling. The list is only used while the camera is moving,
    /// when nobody notices rough edges.
    /// </summary>
    public List<(float, MeshRenderer)> Static { get; } = [];

    public int Count { get; private set; }

    public OpaqueGroup this[int index] => groups[index];

    public void Collect(VisibleSet visible, Camera camera, Screen screen)
    {
        Count = 0;
        Static.Clear();
        foreach (var item in visible.Opaque)
        {
            if (item.Renderer.IsStatic)
            {
                Static.Add(item);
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

    void Add((float, MeshRenderer) item, PixelArea area)
    {
        if (Count == groups.Count)
            groups.Add(new OpaqueGroup());
        var added = groups[Count++];
        added.Area = area;
        added.Renderers.Clear();
        added.Renderers.Add(item);
        // A group that has grown may now overlap with groups that were checked earlier.
        for (var i = 0; i < Count; i++)
            if (groups[i] is var other && other != added && other.Area.Overlaps(added.Area))
            {
                added.Area = added.Area.Union(other.Area);
                added.Renderers.AddRange(other.Renderers);
                (groups[i], groups[Count - 1]) = (groups[Count - 1], other);
                Count--;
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
