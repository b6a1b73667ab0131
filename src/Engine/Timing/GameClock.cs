namespace Korvu.Engine.Timing;

/// <summary>The time of one world. The host moves it once a frame; tests move it by hand.</summary>
public sealed class GameClock
{
    /// <summary>How fast game time runs against real time; 0 pauses it.</summary>
    public float Scale { get; set; } = 1;

    public int Frame { get; private set; }

    /// <summary>Game seconds since the start.</summary>
    public double Now { get; private set; }

    /// <summary>Real seconds since the start, untouched by <see cref="Scale"/>.</summary>
    public double RealNow { get; private set; }

    /// <summary>Game seconds that this frame took.</summary>
    public float Delta { get; private set; }

    /// <summary>Real seconds that this frame took.</summary>
    public float RealDelta { get; private set; }

    internal void Advance(float realSeconds)
    {
        Frame++;
        RealDelta = realSeconds;
        Delta = realSeconds * Scale;
        RealNow += realSeconds;
        Now += Delta;
    }
}
