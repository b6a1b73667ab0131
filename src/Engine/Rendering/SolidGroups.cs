namespace Korvu.Engine.Rendering;

/// <summary>
/// Divides the visible solid objects into groups that do not overlap on the screen. Multisampling then only needs to
/// cover these groups, because machines without a graphics card could not do it for the whole screen.
/// </summary>
sealed class SolidGroups
{
    readonly List<SolidGroup> groups = [];

    /// <summary>
    /// Objects that never move are only drawn while the camera moves, when nobody notices their edges.
    /// </summary>
    public List<(float, MeshRenderer)> Still { get; } = [];

    public int Count { get; private set; }

    public SolidGroup this[int index] => groups[index];

    public void Collect(VisibleSet visible, Camera camera, Screen screen)
    {
        Count = 0;
        Still.Clear();
        foreach (var thing in visible.Opaque)
        {
            if (thing.Renderer.IsStill)
            {
                Still.Add(thing);
                continue;
            }
            var frame = new ScreenFrame(camera);
            thing.Renderer.Enclose(ref frame);
            if (frame.On(screen.Width, screen.Height) is { Width: > 0, Height: > 0 } area)
                Add(thing, area);
        }
        for (var i = 0; i < Count; i++)
            groups[i].Things.Sort(VisibleSet.NearestFirst);
    }

    void Add((float, MeshRenderer) thing, PixelArea area)
    {
        if (Count == groups.Count)
            groups.Add(new SolidGroup());
        var added = groups[Count++];
        added.Area = area;
        added.Things.Clear();
        added.Things.Add(thing);
        // A group that has grown may now overlap with groups that were checked before.
        for (var i = 0; i < Count; i++)
            if (groups[i] is var other && other != added && other.Area.Touches(added.Area))
            {
                added.Area = added.Area.Join(other.Area);
                added.Things.AddRange(other.Things);
                (groups[i], groups[Count - 1]) = (groups[Count - 1], other);
                Count--;
                i = -1;
            }
    }
}

/// <summary>Objects that overlap on the screen, and the area around them.</summary>
sealed class SolidGroup
{
    public List<(float Distance, MeshRenderer Renderer)> Things { get; } = [];

    public PixelArea Area { get; set; }
}
