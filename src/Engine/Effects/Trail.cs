namespace Korvu.Engine.Effects;

/// <summary>Lets a line follow its object, as behind a blade: it begins there and ends where the object was a moment ago.</summary>
public sealed class Trail : Component
{
    LineRenderer line = null!;
    float waited;

    public float Seconds { get; set; } = 0.3f;

    protected override void OnEnable()
    {
        line = Get<LineRenderer>() ?? Object.Add<LineRenderer>();
        if (line.Count < 2)
            line.Count = 12;
        for (var i = 0; i < line.Count; i++)
            line[i] = Object.Position;
    }

    protected internal override void LateUpdate()
    {
        waited += Time.Delta;
        var step = Seconds / (line.Count - 1);
        for (; waited >= step; waited -= step)
            for (var i = line.Count - 1; i > 0; i--)
                line[i] = line[i - 1];
        line[0] = Object.Position;
    }
}
