namespace Korvu.Engine.Rendering;

/// <summary>
/// Only the areas around moving objects are multisampled, because multisampling the whole screen would be too slow
/// without a graphics card. Objects whose areas overlap share a group.
/// </summary>
sealed class OverlapGroups
{
    readonly List<OverlapGroup> groupPool = [];

    public List<(float Distance, MeshRenderer Renderer)> UngroupedStaticObjects { get; } = [];

    public int Count { get; private set; }

    public OverlapGroup this[int index] => groupPool[index];

    public void Collect(VisibleSet visible, Camera camera, Screen screen)
    {
        Count = 0;
        UngroupedStaticObjects.Clear();
        foreach (var item in visible.Opaque)
        {
            if (item.Renderer.IsStatic)
            {
                UngroupedStaticObjects.Add(item);
                continue;
            }
            var bounds = new ScreenBounds(camera);
            item.Renderer.AddBoundsTo(ref bounds);
            if (bounds.ToPixelArea(screen.Width, screen.Height) is { Width: > 0, Height: > 0 } area)
                Add(item, area);
        }
        for (var i = 0; i < Count; i++)
            groupPool[i].Renderers.Sort(VisibleSet.NearestFirst);
    }

    void Add((float Distance, MeshRenderer Renderer) item, PixelArea area)
    {
        if (Count == groupPool.Count)
            groupPool.Add(new OverlapGroup());
        var newGroup = groupPool[Count++];
        newGroup.Area = area;
        newGroup.Renderers.Clear();
        newGroup.Renderers.Add(item);
        for (var i = 0; i < Count; i++)
            if (groupPool[i] is var other && other != newGroup && other.Area.Overlaps(newGroup.Area))
            {
                newGroup.Area = newGroup.Area.Union(other.Area);
                newGroup.Renderers.AddRange(other.Renderers);
                (groupPool[i], groupPool[Count - 1]) = (groupPool[Count - 1], other);
                Count--;
                // The new group has grown, so it may now overlap with groups that were checked before.
                i = -1;
            }
    }
}

/// <summary>One or more moving objects, and the area around them.</summary>
sealed class OverlapGroup
{
    public List<(float Distance, MeshRenderer Renderer)> Renderers { get; } = [];

    public PixelArea Area { get; set; }
}
