namespace Korvu.Engine.Timing;

/// <summary>The clock of a <see cref="World"/>. It advances once per frame.</summary>
public sealed class GameClock
{
    /// <summary>The speed of game time relative to real time. 0 pauses the game.</summary>
    public float Scale { get; set; } = 1;

    public int Frame { get; private set; }

    /// <summary>Game time since the start, in seconds.</summary>
    public double Now { get; private set; }

    /// <summary>Real time since the start, in seconds.</summary>
    public double RealNow { get; private set; }

    /// <summary>The duration of this frame in game time, in seconds.</summary>
    public float Delta { get; private set; }

    /// <summary>The duration of this frame in real time, in seconds.</summary>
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
